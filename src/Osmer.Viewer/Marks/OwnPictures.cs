namespace Osmer.Viewer.Marks;

/// <summary>Clears away the pictures that a feature has left directly in the data folder.</summary>
public static class OwnPictures
{
    /// <param name="isOwn">Is asked with the name of each file.</param>
    public static void Delete(Func<string, bool> isOwn)
    {
        foreach (var file in Directory.GetFiles(PublicData.instance!.filePath, "*.png").Where(file => isOwn(Path.GetFileName(file))))
            Guard.Run(() => File.Delete(file), $"deleting '{file}'");
    }
}
