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

    /// <summary>Where an archive comes from, if its place alone doesn't tell: the folder notes it, and one from elsewhere is another.</summary>
    public string? Origin { get; set; }

    public bool IsArchive => Type == "zip";

    /// <summary>It lies in its place; an archive lies there unpacked.</summary>
    public bool IsHere => IsArchive ? Directory.Exists(destPath) && (Origin is null || Origin == OriginIn(destPath)) : File.Exists(destPath);

    /// <summary>In its place lies another archive, which must not be taken for this one if it doesn't come.</summary>
    public bool IsOfOther => Origin is not null && OriginIn(destPath) is { } other && other != Origin;

    /// <summary>Is to be called for an unpacked archive before it comes into its place.</summary>
    public void NoteOrigin(string folder)
    {
        if (Origin is not null) File.WriteAllText(NoteIn(folder), Origin);
    }

    private static string NoteIn(string folder) => Path.Combine(folder, "origin.txt");

    private static string? OriginIn(string folder) => File.Exists(NoteIn(folder)) ? OrdinaryFile.ReadAllText(NoteIn(folder)) : null;
}
