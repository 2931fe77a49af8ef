namespace Osmer.Content;

/// <summary>A folder that is handed out comes with its content built: nothing is looked at, made or written there.</summary>
public static class Shipped
{
    /// <summary>Whether this is such a folder, and no project in which content is made.</summary>
    public static bool Is(string root) => File.Exists(Path.Combine(root, "build", "shipped"));

    /// <summary>Whether only a part of such a folder was unpacked: the file that says what it is comes last in the archive.</summary>
    public static bool IsCutOff(string root) => !Is(root) && !Directory.Exists(Path.Combine(root, "content", "tables"));

    /// <summary>The wanted level of detail, or the small one where only that came along.</summary>
    public static string LevelIn(string root, string wanted) =>
        Is(root) && !Directory.Exists(Path.Combine(ContentBuild.PackagedFolder(root), "models", wanted)) ? "small" : wanted;
}
