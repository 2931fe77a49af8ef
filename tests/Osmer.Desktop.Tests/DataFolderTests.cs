/*
 * Checks where DataFolder.Find puts a person's data, on systems with Unix file modes, and that
 * data from the program's folder comes along. The constructor points XDG_DATA_HOME, which holds
 * for the whole process, into a temporary folder, and Dispose puts the former value back before
 * that folder goes.
 */
using System.Runtime.Versioning;

namespace Osmer.Desktop.Tests;

[UnsupportedOSPlatform("windows")]
public sealed class DataFolderTests : IDisposable
{
    private const UnixFileMode Closed = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const UnixFileMode Open = Closed | UnixFileMode.GroupRead | UnixFileMode.GroupExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute;

    private readonly string? usual = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-accounts-");

    public DataFolderTests() => Environment.SetEnvironmentVariable("XDG_DATA_HOME", In("home"));

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", usual);
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(Closed, false, "home/osmer")]
    [InlineData(Open, false, "home/osmer")]
    [InlineData(Closed, true, "program/data")]
    [InlineData(Open, true, "home/osmer")]
    public void What_belongs_to_a_person_lies_where_only_he_can_enter_and_comes_along(UnixFileMode program, bool hasData, string expected)
    {
        // A temporary folder is made for its owner alone. It is opened so that the mode of the
        // program folder is what makes the difference.
        folder.UnixFileMode = Open;
        Directory.CreateDirectory(In("program"), program);
        if (hasData)
        {
            Directory.CreateDirectory(In("program/data/server"), Open);
            File.WriteAllText(In("program/data/server/marks.json"), "mine");
        }

        // A second start has to find what the first one chose.
        for (var start = 0; start < 2; start++) Assert.Equal(In(expected), DataFolder.Find(In("program"), null));
        Assert.Equal(Closed, File.GetUnixFileMode(In(expected)));
        Assert.Equal(hasData, File.Exists(In(expected + "/server/marks.json")));
        Assert.Equal(expected == "program/data", Directory.Exists(In("program/data")));
        Assert.Single(Directory.GetDirectories(folder.FullName + (hasData && expected == "program/data" ? "/program" : "/home")));
    }

    [Fact]
    public void Of_what_several_have_written_together_each_takes_a_copy()
    {
        folder.UnixFileMode = Open;
        Directory.CreateDirectory(In("program"), Open);
        // Set afterwards, because the mode given to CreateDirectory is cut by the umask, which
        // commonly takes away writing by the group.
        Directory.CreateDirectory(In("program/data")).UnixFileMode = Open | UnixFileMode.GroupWrite;
        File.WriteAllText(In("program/data/marks.json"), "ours");
        foreach (var person in new[] { "one", "other" })
        {
            // The second person still finds the text, so the first one's start must not have moved
            // it away.
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", In(person));
            Assert.Equal("ours", File.ReadAllText(Path.Combine(DataFolder.Find(In("program"), null), "marks.json")));
        }
    }

    private string In(string path) => Path.Combine(folder.FullName, path);
}
