namespace Osmer.Core.Util;

/// <summary>Makes sure that folders are there.</summary>
public static class FileUtil
{
    public static void CreateDirectory(string path) => Directory.CreateDirectory(path);
}
