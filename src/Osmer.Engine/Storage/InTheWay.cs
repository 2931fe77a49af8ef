namespace Osmer.Engine;

/// <summary>What copying and unpacking can leave where a file belongs, and nobody could write that: a folder, or a link that leads nowhere.</summary>
/// <remarks>The content server has this source too, so it needs nothing beside it.</remarks>
internal static class InTheWay
{
    /// <summary>Gives it another name, with all that is in it.</summary>
    public static void SetAside(string path)
    {
        var isFolder = Directory.Exists(path);
        if (!isFolder && !LeadsNowhere(new FileInfo(path))) return;
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{number}").First(name => !Path.Exists(name));
        try { (isFolder ? Directory.Move : (Action<string, string>)File.Move)(path, aside); }
        catch (Exception error) when (error is DirectoryNotFoundException or FileNotFoundException) { /* Another window has done it. */ }
    }

    private static bool LeadsNowhere(FileInfo file)
    {
        try { return file.LinkTarget is not null && !file.ResolveLinkTarget(returnFinalTarget: true)!.Exists; }
        catch (IOException) { return true; /* It leads in a circle. */ }
    }
}
