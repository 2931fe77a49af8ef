namespace Osmer.Core.Data;

/// <summary>Files that may be lost between two runs. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class TemporaryCachePath
{
    public static string AmrCacheDirectory => Root + "/AmrCache";

    public static string NoticeTxtFile => Root + "/notice.txt";

    public static string HeadCacheDirectory => Root + "/HeadCache";

    private static string Root
    {
        get
        {
            var folder = ViewerContext.Current.Files.Data + "/temp";
            FileUtil.CreateDirectory(folder);
            return folder;
        }
    }
}
