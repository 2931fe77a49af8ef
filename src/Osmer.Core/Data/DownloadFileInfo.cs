namespace Osmer.Core.Data;

/// <summary>One file that an asset needs and that may have to be fetched.</summary>
public sealed class DownloadFileInfo
{
    /// <summary>The asset that needs the file.</summary>
    public string assetName { get; set; } = "";

    public string fileName { get; set; } = "";

    public string Url { get; set; } = "";

    /// <summary>"ab" for a set of parts, "zip" for an archive that is unpacked; others are fetched and not loaded.</summary>
    public string Type { get; set; } = "";

    public string destPath { get; set; } = "";

    public int versionNo { get; set; }

    /// <summary>In bytes.</summary>
    public long Size { get; set; }

    public string updateTime { get; set; } = "";

    /// <summary>The scene whose view asked for the file.</summary>
    public IAssetOwner? OsmerScene { get; set; }

    public bool IsArchive => Type == "zip";

    /// <summary>It lies in its place; an archive lies there unpacked.</summary>
    public bool IsHere => IsArchive ? Directory.Exists(destPath) : File.Exists(destPath);
}
