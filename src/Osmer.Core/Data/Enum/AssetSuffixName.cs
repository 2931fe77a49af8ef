namespace Osmer.Core.Data;

/// <summary>How the names of files end. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class AssetSuffixName
{
    public const string BUNDLE = ".ab";
    public const string XML = ".xml";
    public const string TXT = ".txt";
    public const string ZIP = ".zip";
    public const string MP4 = ".mp4";
    public const string OGV = ".ogv";
    public const string DLL = ".dll";
}
