using System.IO.Compression;

namespace Osmer.Engine;

/// <summary>Keeps small archives that unpack to something huge from filling the disk.</summary>
public static class ArchiveSize
{
    /// <summary>In bytes, for all files of an archive together.</summary>
    private const long Most = 1L << 30;

    /// <exception cref="InvalidDataException">They are larger. No entry unpacks to more than it says beforehand.</exception>
    public static void Check(IEnumerable<ZipArchiveEntry> entries, string path)
    {
        var left = Most;
        foreach (var entry in entries)
        {
            if (entry.Length > left) throw new InvalidDataException($"The files in {path} are larger than {Most >> 20} MB.");
            left -= entry.Length;
        }
    }
}
