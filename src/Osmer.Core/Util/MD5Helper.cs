/*
 * Hashes the UTF-8 bytes of a text with the algorithm the caller passes in, and verifies by
 * hashing again.
 */
using System.Security.Cryptography;
using System.Text;

namespace Osmer.Core.Util;

/// <summary>Digests of texts.</summary>
public static class MD5Helper
{
    public static string GetMd5Hash(HashAlgorithm md5Hash, string input) => Convert.ToHexStringLower(md5Hash.ComputeHash(Encoding.UTF8.GetBytes(input)));

    /// <summary>
    /// Uppercase hex matches too, though GetMd5Hash gives lowercase.
    /// </summary>
    [Offered]
    public static bool VerifyMd5Hash(HashAlgorithm md5Hash, string input, string hash) =>
        GetMd5Hash(md5Hash, input).Equals(hash, StringComparison.OrdinalIgnoreCase);
}
