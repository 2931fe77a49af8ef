namespace Osmer.Core.Data;

/// <summary>Files that may be lost between two runs.</summary>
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
