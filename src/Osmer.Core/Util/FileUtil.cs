namespace Osmer.Core.Util;

/// <summary>Makes sure that folders are there. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public static class FileUtil
{
    public static void CreateDirectory(string path) => Directory.CreateDirectory(path);
}
