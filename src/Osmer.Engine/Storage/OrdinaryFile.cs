using System.Text;

namespace Osmer.Engine;

/// <summary>
/// Reads files that anybody may have laid there. Who opened a pipe or a device would wait for ever.
/// Neither has a length, so what has none is never opened: it holds nothing.
/// </summary>
#pragma warning disable RS0030 // It looks first.
static partial class OrdinaryFile
{
    /// <summary>No text can have more letters.</summary>
    private const long MostLetters = 1 << 30;

    public static Stream OpenRead(string path) => Open(path, FileShare.Read);

    /// <summary>Leaves others free to replace or change the file meanwhile.</summary>
    public static Stream OpenShared(string path) => Open(path, FileShare.ReadWrite | FileShare.Delete);

    public static byte[] ReadAllBytes(string path) => LengthOf(path) == 0 ? [] : File.ReadAllBytes(path);

    public static async Task<byte[]> ReadAllBytesAsync(string path) => LengthOf(path) == 0 ? [] : await File.ReadAllBytesAsync(path).ConfigureAwait(false);

    public static string ReadAllText(string path) => ReadAllText(path, Encoding.UTF8);

    public static string ReadAllText(string path, Encoding encoding) => HasText(path) ? File.ReadAllText(path, encoding) : "";

    public static string[] ReadAllLines(string path) => HasText(path) ? File.ReadAllLines(path) : [];

    public static IEnumerable<string> ReadLines(string path) => HasText(path) ? File.ReadLines(path) : [];

    private static bool HasText(string path) => LengthOf(path) switch
    {
        0 => false,
        > MostLetters => throw new IOException($"'{path}' is too large for a text."),
        _ => true,
    };

    private static Stream Open(string path, FileShare share) =>
        LengthOf(path) == 0 ? new MemoryStream([], writable: false) : new FileStream(path, FileMode.Open, FileAccess.Read, share);

    /// <summary>Nothing for what is missing, and for a folder: whoever opens it hears why he can't.</summary>
    private static long? LengthOf(string path)
    {
        var file = new FileInfo(path);
        // A link has the length of its own text.
        if (file.LinkTarget is not null) file = new FileInfo(file.ResolveLinkTarget(returnFinalTarget: true)!.FullName);
        return file.Exists ? file.Length : null;
    }
}
