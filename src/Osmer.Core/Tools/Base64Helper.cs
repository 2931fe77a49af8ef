using System.Buffers.Text;
using System.Text;
using System.Text.Unicode;

namespace Osmer.Core.Tools;

/// <summary>Keeps a text from being read at a glance; it is no protection.</summary>
public static class Base64Helper
{
    private const byte Mask = 0x5A;

    [Offered]
    public static string Base64Encode(string text) => Convert.ToBase64String(Masked(Encoding.UTF8.GetBytes(text)));

    /// <summary>A text that isn't coded so comes back as it is.</summary>
    [Offered]
    public static string Base64Decode(string text) =>
        Base64.IsValid(text) && Masked(Convert.FromBase64String(text)) is var bytes && Utf8.IsValid(bytes) ? Encoding.UTF8.GetString(bytes) : text;

    private static byte[] Masked(byte[] bytes) => Array.ConvertAll(bytes, value => (byte)(value ^ Mask));
}
