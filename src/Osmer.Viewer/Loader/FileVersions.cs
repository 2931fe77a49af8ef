using System.Text.RegularExpressions;

namespace Osmer.Viewer.Loader;

/// <summary>The versions of a downloaded file, which lie side by side as "V1__name", "V2__name" and so on.</summary>
internal static partial class FileVersions
{
    /// <summary>The file itself when it is here, else the highest version below it, else nothing.</summary>
    public static string? Usable(string path) => File.Exists(path) ? path : Lower(path).Find(File.Exists);

    /// <summary>To be called when this version has proved whole.</summary>
    public static void DeleteLower(string path) => Guard.Run(() =>
    {
        foreach (var lower in Lower(path))
        {
            if (Directory.Exists(lower)) Directory.Delete(lower, recursive: true);
            else File.Delete(lower);
        }
    }, $"deleting the older versions of '{path}'");

    /// <summary>The highest first.</summary>
    private static List<string> Lower(string path)
    {
        var folder = Path.GetDirectoryName(path);
        if (Read(path) is not { } own || !Directory.Exists(folder)) return [];
        return
        [
            .. Directory.EnumerateFileSystemEntries(folder, "V*__*")
                .Where(other => Read(other) is { } found && found.Name == own.Name && found.Version < own.Version)
                .OrderByDescending(other => Read(other)!.Value.Version),
        ];
    }

    private static (long Version, string Name)? Read(string path) =>
        VersionedName().Match(Path.GetFileName(path)) is { Success: true } match ? (long.Parse(match.Groups[1].Value), match.Groups[2].Value) : null;

    [GeneratedRegex("^V([0-9]{1,10})__(.+)$")]
    private static partial Regex VersionedName();
}
