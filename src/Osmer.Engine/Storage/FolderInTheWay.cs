namespace Osmer.Engine;

/// <summary>A folder where a file belongs, as copying and unpacking can leave it: nobody could write the file.</summary>
/// <remarks>The content server has this source too, so it needs nothing beside it.</remarks>
internal static class FolderInTheWay
{
    /// <summary>Gives it another name, with all that is in it.</summary>
    public static void SetAside(string path)
    {
        if (!Directory.Exists(path)) return;
        try { Directory.Move(path, Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{number}").First(name => !Path.Exists(name))); }
        catch (DirectoryNotFoundException) { /* Another window has done it. */ }
    }
}
