/*
 * Tests how the packaged content database is brought into the data folder and kept current there.
 * Package writes a small package with a stamp, BringUpToDate copies or merges it, and Run looks
 * into the result with plain SQL. Content tables such as veva_noun follow the package, whereas
 * veva_bookmark and tables that the package does not know belong to the user and must survive. The
 * remaining tests damage or block the files and check that the call recovers, or returns false and
 * leaves nothing half done.
 */
using Microsoft.Data.Sqlite;

namespace Osmer.Viewer.Tests.Core;

public class ContentDatabasesTests
{
    private const string Name = "db/content.db";

    [Fact]
    public void Newer_content_replaces_the_content_and_keeps_what_users_and_features_stored()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        ContentDatabases.BringUpToDate(files, Name);
        var file = Path.Combine(files.Data, Name);
        Run(file, "INSERT INTO veva_bookmark VALUES ('mine'); CREATE TABLE own (name TEXT); INSERT INTO own VALUES ('kept'); UPDATE veva_noun SET name = 'by the server'");

        // The stamp is unchanged, so the packaged rows are not merged again and the server's
        // change stays.
        ContentDatabases.BringUpToDate(files, Name);
        Assert.Equal("by the server", Run(file, "SELECT name FROM veva_noun"));

        Package(files, "2", "new");
        ContentDatabases.BringUpToDate(files, Name);
        Assert.Equal("new", Run(file, "SELECT name FROM veva_noun"));
        Assert.Equal("mine", Run(file, "SELECT name FROM veva_bookmark"));
        Assert.Equal("kept", Run(file, "SELECT name FROM own"));
        Assert.Equal("veva_noun_name", Run(file, "SELECT name FROM sqlite_master WHERE type = 'index'"));
        // Only one name was passed, but the database of the other language comes along with it.
        Assert.True(File.Exists(Path.Combine(files.Data, "db/content_en.db")));
    }

    [Fact]
    public void A_package_that_breaks_off_leaves_the_old_content_whole_and_a_damaged_file_is_put_aside()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        ContentDatabases.BringUpToDate(files, Name);
        var file = Path.Combine(files.Data, Name);
        Package(files, "2", "new");
        var packaged = Path.Combine(files.Packaged, Name);
        // A new table takes a new page at the end of the file. Blanking the last 4096 bytes
        // therefore damages only this table, while the stamp and veva_noun can still be read; the
        // update must be given up as a whole even so.
        Run(packaged, "CREATE TABLE late (name TEXT)");
        var whole = File.ReadAllBytes(packaged);
        File.WriteAllBytes(packaged, [.. whole[..^4096], .. new byte[4096]]);
        ContentDatabases.BringUpToDate(files, Name);
        Assert.Equal("old", Run(file, "SELECT name FROM veva_noun"));
        Assert.Contains(viewer.Log, line => line.Contains(Name));

        File.WriteAllBytes(packaged, whole);
        // A file that is no database cannot be merged into, so it is renamed and the package
        // copied afresh.
        File.WriteAllText(file, "no database, but long enough to look at " + new string('x', 4096));
        ContentDatabases.BringUpToDate(files, Name);
        Assert.Equal("new", Run(file, "SELECT name FROM veva_noun"));
        Assert.True(File.Exists(file + ".damaged"));
    }

    [Fact]
    public void What_users_write_into_can_be_written_also_where_the_program_is_shared_read_only()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        var file = Path.Combine(files.Data, Name);
        // The first turn makes the first copy from a read-only package, whose attribute must not
        // come along. The second finds the existing copy itself read-only.
        foreach (var source in (string[])[Path.Combine(files.Packaged, Name), file])
        {
            File.SetAttributes(source, FileAttributes.ReadOnly);
            Assert.True(ContentDatabases.BringUpToDate(files, Name));
            Assert.False(File.GetAttributes(file).HasFlag(FileAttributes.ReadOnly));
        }
    }

    /// <summary>
    /// The stamp equals the package's in each case, so comparing stamps alone would miss these
    /// faults. The recursive view has no last row, so reading it to the end would hang, and its
    /// name differs in case. In the third case the user's own table holds the name of the packaged
    /// index, which has to go back to veva_noun.
    /// </summary>
    [Theory]
    [InlineData("DROP TABLE veva_noun")]
    [InlineData("DROP TABLE veva_noun; CREATE VIEW Veva_Noun AS WITH RECURSIVE n(name) AS (SELECT 1 UNION ALL SELECT name + 1 FROM n) SELECT name FROM n")]
    [InlineData("DROP TABLE veva_noun; CREATE TABLE veva_noun (other INT); CREATE TABLE own (name TEXT); CREATE INDEX veva_noun_name ON own (name)")]
    [InlineData("DROP TABLE content_stamp; CREATE VIEW content_stamp AS SELECT '1' AS stamp")]
    public void Wrong_tables_behind_a_sound_stamp_are_put_right(string fault)
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        ContentDatabases.BringUpToDate(files, Name);
        var file = Path.Combine(files.Data, Name);
        Run(file, "INSERT INTO veva_bookmark VALUES ('mine');" + fault);

        ContentDatabases.BringUpToDate(files, Name);
        Assert.Equal(("old", "mine"), (Run(file, "SELECT name FROM veva_noun"), Run(file, "SELECT name FROM veva_bookmark")));
        Assert.Equal("veva_noun", Run(file, "SELECT tbl_name FROM sqlite_master WHERE name = 'veva_noun_name'"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Damage_behind_a_sound_stamp_is_found_and_the_bookmarks_around_it_are_saved(bool isCutShort)
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        ContentDatabases.BringUpToDate(files, Name);
        var file = Path.Combine(files.Data, Name);
        // Rows of 900 characters fit four to a page of 4096 bytes, so the 100 bookmarks spread
        // over about 25 pages.
        Run(file, """
            CREATE TABLE MarkerEntityLocal (name TEXT); INSERT INTO MarkerEntityLocal VALUES ('mark');
            WITH RECURSIVE n(i) AS (SELECT 1 UNION SELECT i + 1 FROM n WHERE i < 100) INSERT INTO veva_bookmark SELECT printf('%-900d', i) FROM n
            """);
        using (var stream = File.OpenWrite(file))
        {
            // This is the start of the 16th page, which lies among the bookmarks. The position
            // matters only for blanking; the other case cuts off the last page.
            stream.Position = 15 * 4096;
            if (isCutShort) stream.SetLength(stream.Length - 4096);
            else stream.Write(new byte[4096]);
        }

        Assert.True(ContentDatabases.BringUpToDate(files, Name));
        Assert.Equal(("ok", "mark"), (Run(file, "PRAGMA quick_check"), Run(file, "SELECT name FROM MarkerEntityLocal")));
        // One lost page costs about four rows. The count is turned into text because Run returns
        // null for a number.
        Assert.InRange(int.Parse(Run(file, "SELECT '' || count(*) FROM veva_bookmark")!), 95, 99);
    }

    [Fact]
    public void Windows_that_start_together_share_the_first_copy()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "whole");
        var (folder, file) = (Path.Combine(files.Data, "db"), Path.Combine(files.Data, Name));
        for (var round = 0; round < 10; round++)
        {
            // Four callers race for the copy in each round, and each must find a complete database
            // as soon as its own call returns. The folder is then listed to prove that no
            // temporary or lock file remains, and deleted so that the next round starts from
            // nothing.
            Parallel.For(0, 4, _ =>
            {
                Assert.True(ContentDatabases.BringUpToDate(files, Name));
                Assert.Equal("whole", Run(file, "SELECT name FROM veva_noun"));
            });
            Assert.Equal(["content.db", "content_en.db"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_first_copy_that_fails_leaves_nothing_behind_and_is_told()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        var (packaged, whole) = (Path.Combine(files.Packaged, Name), Path.Combine(files.Packaged, "whole.db"));
        File.Move(packaged, whole);
        // It can be opened, but not read.
        File.CreateSymbolicLink(packaged, "/proc/self/mem");
        Assert.False(ContentDatabases.BringUpToDate(files, Name));
        // One language failing does not hold back the other, and no part of the failed copy may
        // remain, as it could pass for a finished database later.
        Assert.Equal(["content_en.db"], Directory.GetFileSystemEntries(Path.Combine(files.Data, "db")).Select(Path.GetFileName));
        File.Move(whole, packaged, overwrite: true);
        Assert.True(ContentDatabases.BringUpToDate(files, Name));
    }

    [Fact]
    public void Folders_in_the_place_of_its_files_go_aside()
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        // The inner folder makes each of the three non-empty, and finding it three times
        // afterwards proves that they were moved and not deleted.
        foreach (var ending in (string[])["", "-journal", ".lock"]) Directory.CreateDirectory(Path.Combine(files.Data, Name + ending, "somebody's"));
        Assert.True(ContentDatabases.BringUpToDate(files, Name));
        Assert.Equal("old", Run(Path.Combine(files.Data, Name), "SELECT name FROM veva_noun"));
        Assert.Equal(3, Directory.GetDirectories(files.Data, "somebody's", SearchOption.AllDirectories).Length);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_link_is_read_and_what_it_leads_to_stays_as_it_is(bool isThere)
    {
        using var viewer = new TestViewer();
        var files = viewer.Context.Files;
        Package(files, "1", "old");
        var (file, own) = (Path.Combine(files.Data, Name), Path.Combine(files.Data, "own.db"));
        // The linked database has bookmarks but no content, so the result must combine both while
        // the linked file keeps its bytes. In the other case the link leads nowhere, and its
        // target must not come into being.
        if (isThere) Run(own, "CREATE TABLE veva_bookmark (name TEXT); INSERT INTO veva_bookmark VALUES ('mine')");
        var before = isThere ? File.ReadAllBytes(own) : null;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.CreateSymbolicLink(file, own);
        Assert.True(ContentDatabases.BringUpToDate(files, Name));
        Assert.Equal(("old", isThere ? "mine" : null), (Run(file, "SELECT name FROM veva_noun"), Run(file, "SELECT name FROM veva_bookmark")));
        Assert.Equal(before, File.Exists(own) ? File.ReadAllBytes(own) : null);
    }

    private static void Package(EngineFiles files, string stamp, string name)
    {
        foreach (var path in (string[])[Name, "db/content_en.db"])
        {
            var file = Path.Combine(files.Packaged, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // The old package goes first, since CREATE TABLE would fail on a file that already
            // holds these tables.
            File.Delete(file);
            Run(file, $"CREATE TABLE content_stamp (stamp TEXT, language TEXT); INSERT INTO content_stamp VALUES ('{stamp}', 'cn');"
                + $"CREATE TABLE veva_noun (name TEXT); INSERT INTO veva_noun VALUES ('{name}'); CREATE INDEX veva_noun_name ON veva_noun (name);"
                + "CREATE TABLE veva_bookmark (name TEXT)");
        }
    }

    private static string? Run(string file, string sql)
    {
        // Without pooling the file is closed on return, so the tests can overwrite, damage or
        // delete it straight away.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        // Gives the first column of the first row, and null when there is no row or the value is
        // not text.
        return command.ExecuteScalar() as string;
    }
}
