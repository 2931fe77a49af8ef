using System.Security.Cryptography;
using System.Text;

namespace Osmer.Core.Util;

/// <summary>Deciphers the packages of configuration tables.</summary>
public static class EncryptUtil
{
    /// <summary>AES in the mode of the packaging tool; the key is a text of 32 letters. A wrong key throws.</summary>
    public static byte[] Decrypt(byte[] bytes, string key)
    {
        using var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(key);
        return cipher.DecryptEcb(bytes, PaddingMode.PKCS7);
    }
}
