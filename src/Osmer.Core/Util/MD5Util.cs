using System.Security.Cryptography;

namespace Osmer.Core.Util;

/// <summary>Names contents by their digest, as versions and cached files are named.</summary>
public static class MD5Util
{
    public static string GetHash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
