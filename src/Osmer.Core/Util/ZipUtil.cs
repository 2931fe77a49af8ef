using System.IO.Compression;

namespace Osmer.Core.Util;

/// <summary>Unpacks archives that are held in memory.</summary>
public static class ZipUtil
{
    /// <summary>The files by their bare names; two of one name in different folders are an error.</summary>
    [Offered]
    public static Dictionary<string, byte[]> UnZipBytesToFiles(byte[] bytes)
    {
        using var archive = new ZipArchive(new MemoryStream(bytes));
        return archive.Entries.Where(entry => entry.Name.Length > 0).ToDictionary(entry => entry.Name, Read);
    }

    private static byte[] Read(ZipArchiveEntry entry)
    {
        using var stream = entry.Open();
        using var content = new MemoryStream();
        stream.CopyTo(content);
        return content.ToArray();
    }
}
