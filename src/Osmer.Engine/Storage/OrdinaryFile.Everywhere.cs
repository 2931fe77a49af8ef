using System.IO.Enumeration;

namespace Osmer.Engine;

/// <summary>For all who use the engine. The content server, which doesn't, has the rest for itself.</summary>
public static partial class OrdinaryFile
{
    private static readonly EnumerationOptions Everywhere = new() { RecurseSubdirectories = true, AttributesToSkip = 0, IgnoreInaccessible = false };

    /// <summary>For those who hand the path to a library that opens the file itself.</summary>
    public static bool HoldsNothing(string path) => LengthOf(path) == 0;

    /// <summary>The files of a folder and those below it. Links to files are such too, but none to a folder is followed: it may lead back, or to the whole disk.</summary>
    public static IEnumerable<string> AllIn(string folder, string pattern = "*") => new FileSystemEnumerable<string>(folder, PathOf, Everywhere)
    {
        ShouldIncludePredicate = (ref entry) => !entry.IsDirectory && FileSystemName.MatchesSimpleExpression(pattern, entry.FileName, ignoreCase: false),
        ShouldRecursePredicate = IsNoLink,
    };

    /// <summary>
    /// The file that a name from elsewhere means in a folder, behind the links that are in its place; nothing when it lies outside.
    /// The folder itself may be a link.
    /// </summary>
    public static string? Within(string folder, string name)
    {
        var path = Path.GetFullPath(Path.Join(folder, name));
        if (!IsWithin(folder, path) || new FileInfo(path).LinkTarget is null) return IsWithin(folder, path) ? path : null;
        var target = File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;
        return IsWithin(folder, target) ? target : null;
    }

    /// <summary>Whether a path leads to a place in this folder or below it, past no link to another one.</summary>
    public static bool IsWithin(string folder, string path) =>
        Path.GetFullPath(path).StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal) && !IsBehindLink(folder, path);

    /// <summary>Whether a folder between the given one and a file below it is a link, so that the file lies elsewhere.</summary>
    public static bool IsBehindLink(string folder, string path)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        for (var at = Path.GetDirectoryName(Path.GetFullPath(path)); at?.Length > root.Length; at = Path.GetDirectoryName(at))
            if (new DirectoryInfo(at).LinkTarget is not null) return true;
        return false;
    }

    /// <summary>Deletes all links in a folder and below, and the folder if it is one itself. Whoever writes there would else write where they lead.</summary>
    public static List<string> DropLinks(string folder)
    {
        var links = new DirectoryInfo(folder).LinkTarget is not null ? [folder] : Directory.Exists(folder) ? LinksIn(folder).ToList() : [];
        foreach (var link in links)
        {
            if (Directory.Exists(link)) Directory.Delete(link);
            else File.Delete(link);
        }

        return links;
    }

    private static FileSystemEnumerable<string> LinksIn(string folder) => new(folder, PathOf, Everywhere)
    {
        ShouldIncludePredicate = (ref entry) => !IsNoLink(ref entry),
        ShouldRecursePredicate = IsNoLink,
    };

    private static string PathOf(ref FileSystemEntry entry) => entry.ToSpecifiedFullPath();

    private static bool IsNoLink(ref FileSystemEntry entry) => (entry.Attributes & FileAttributes.ReparsePoint) == 0;
}
