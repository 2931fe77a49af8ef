using Osmer.Viewer.Models;

namespace Osmer.Viewer.Marks;

/// <summary>Keeps what is left of cut parts in a file beside the picture of a host's bookmark, whose record has no room for it.</summary>
public static class BookmarkCuts
{
    /// <summary>Writes the pieces of a bookmark, if it has any; false when the device has no room.</summary>
    public static Task<bool> Write(string bookmark, IReadOnlyList<PieceShape> pieces) => Task.Run(() =>
    {
        try
        {
            if (pieces.Count > 0) PieceFile.Write(PathOf(bookmark), pieces);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"keeping the cuts of '{bookmark}'");
            return false;
        }
    });

    /// <summary>None for most bookmarks. Those whose file can't be read show their parts whole.</summary>
    public static Task<List<PieceShape>> Read(string bookmark) => Task.Run(() =>
    {
        var path = PathOf(bookmark);
        try
        {
            return File.Exists(path) ? PieceFile.Read(path) : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"reading the cuts of '{bookmark}'");
            return [];
        }
    });

    public static void Delete(string bookmark) => Osmer_DirFiles.DelFile(PathOf(bookmark));

    /// <summary>The name comes from the host: it must not lead out of the folder.</summary>
    private static string PathOf(string bookmark) => $"{PublicData.instance!.filePath}img/{Path.GetFileName(bookmark)}.cuts";
}
