namespace Osmer.Core.Data;

/// <summary>Addresses of the packaged files that are read like downloads.</summary>
public static class StreamingAssetURL
{
    public static string Root => StreamingAssetPath.Root;

    public static string ConfigZipFile => Root + "/Config/config.zip";

    public static string VersionXmlFile => Root + "/version.xml";

    public static string ResvZipFile => Root + "/resv.zip";

    public static string HotfixDllFile => Root + "/Hotfix.dll";

    public static string HotfixPdbFile => Root + "/Hotfix.pdb";
}
