using System.Text.RegularExpressions;

namespace Osmer.Desktop.Tests;

/// <summary>What is built here is unpacked on other systems.</summary>
public sealed partial class FileNameTests
{
    /// <summary>With the folder that a teacher unpacks it into, a path stays below the 260 letters that Windows takes.</summary>
    private const int LongestPath = 120;

    [Theory]
    [InlineData("content")]
    [InlineData("build/packaged")]
    public void Every_system_allows_the_names_of_what_is_handed_out(string folder)
    {
        var paths = Directory.GetFileSystemEntries(Path.Combine(ProgramRuns.Root, folder), "*", SearchOption.AllDirectories).Select(path => Path.GetRelativePath(ProgramRuns.Root, path)).ToList();
        Assert.NotEmpty(paths);
        Assert.DoesNotContain(paths, path => path.Length > LongestPath || Forbidden().IsMatch(Path.GetFileName(path)));
        Assert.Empty(paths.GroupBy(path => path, StringComparer.OrdinalIgnoreCase).Where(same => same.Count() > 1).Select(same => same.Key));
    }

    /// <summary>Also letters that a ZIP archive hands to Windows as others.</summary>
    [GeneratedRegex(@"[<>:""|?*\\]|[^ -~]|[. ]$|^(con|prn|aux|nul|com\d|lpt\d)(\.|$)", RegexOptions.IgnoreCase)]
    private static partial Regex Forbidden();
}
