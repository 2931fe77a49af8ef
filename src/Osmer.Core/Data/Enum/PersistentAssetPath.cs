namespace Osmer.Core.Data;

/// <summary>What the program keeps of its delivery in the data folder.</summary>
public static class PersistentAssetPath
{
    public static string AssetsDirectory => Root + "/Assets";

    public static string NoticeTxtFile => Root + "/notice.txt";

    public static string ConfigZipFile => Root + "/Config/config.zip";

    public static string HotfixDllFile => Root + "/Hotfix.dll";

    public static string ResvZipFile => Root + "/resv.zip";

    /// <summary>The data folder, which is there once it has been asked for.</summary>
    public static string Root
    {
        get
        {
            var folder = ViewerContext.Current.Files.Data;
            FileUtil.CreateDirectory(folder);
            return folder;
        }
    }
}
