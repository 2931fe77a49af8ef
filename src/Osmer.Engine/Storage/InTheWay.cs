namespace Osmer.Engine;

/// <summary>What copying and unpacking can leave in the place of the program's own files and folders: a folder for a file, a file for a folder, or a link that leads nowhere.</summary>
/// <remarks>The content server has this source too, so it needs nothing beside it.</remarks>
internal static class InTheWay
{
    /// <summary>Frees the name of a file. What is there gets another one, with all that is in it.</summary>
    public static void SetAside(string path)
    {
        if (Directory.Exists(path)) Move(path, Directory.Move);
        else if (LeadsNowhere(new FileInfo(path))) Move(path, File.Move);
    }

    /// <summary>Makes a folder that the program needs, with those above it.</summary>
    public static void MakeFolder(string path)
    {
        path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));
        if (Directory.Exists(path)) return;
        if (Path.GetDirectoryName(path) is { } above) MakeFolder(above);
        if (File.Exists(path)) Move(path, File.Move);
        Directory.CreateDirectory(path);
    }

    private static void Move(string path, Action<string, string> move)
    {
        try { move(path, Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{number}").First(name => !Path.Exists(name))); }
        catch (Exception error) when (error is DirectoryNotFoundException or FileNotFoundException) { /* Another window has done it. */ }
    }

    private static bool LeadsNowhere(FileInfo file)
    {
        try { return file.LinkTarget is not null && !file.ResolveLinkTarget(returnFinalTarget: true)!.Exists; }
        catch (IOException) { return true; /* It leads in a circle. */ }
    }
}
