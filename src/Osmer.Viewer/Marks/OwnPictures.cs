namespace Osmer.Viewer.Marks;

/// <summary>The pictures that a feature keeps for a while directly in the data folder, where other windows may have theirs.</summary>
public static class OwnPictures
{
    private const string Ending = ".png";

    /// <summary>Takes a name that no other picture has, and tells it without its ending.</summary>
    /// <param name="kind">The name begins so; the time follows.</param>
    public static string NewName(string kind)
    {
        var time = ViewerContext.Current.World.Clock.Now.ToFileTimeUtc();
        while (!SafeFile.Reserve(PathOf(kind + time))) time++;
        return kind + time;
    }

    public static string PathOf(string name) => PublicData.instance!.filePath + name + Ending;

    /// <summary>Clears away what nobody needs any more.</summary>
    /// <param name="isOwn">Is asked with the name of each file.</param>
    public static void Delete(Func<string, bool> isOwn)
    {
        foreach (var file in Directory.GetFiles(PublicData.instance!.filePath, "*" + Ending).Where(file => isOwn(Path.GetFileName(file)) && SafeFile.IsLeftBehind(file)))
            Guard.Run(() => File.Delete(file), $"deleting '{file}'");
    }
}
