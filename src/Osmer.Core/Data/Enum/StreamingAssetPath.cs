namespace Osmer.Core.Data;

/// <summary>The files and folders that come with the program. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class StreamingAssetPath
{
    public static string Root => ViewerContext.Current.Files.Packaged;

    public static string Config => Root + "/Config";

    public static string Bundle => Root + "/Bundle";

    public static string Lang => Root + "/Lang";

    public static string Image => Root + "/Image";

    public static string VersionXmlFile => Root + "/version.xml";

    public static string ResvZipFile => Root + "/resv.zip";
}
