/*
 * Compares docs/server.md with what is really served and asked for. One test sets the page's rows
 * of services against those a Server registers, the other looks up the folder of each file address
 * found in the content database and in the sources. Regular expressions read both the page and the
 * code, so a change to the form of the table rows or of such addresses needs a change to them.
 */
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Osmer.ContentServer;

namespace Osmer.Desktop.Tests;

/// <summary>Whoever writes a server of his own finds on its page all that the viewer may ask.</summary>
public sealed partial class ServerPageTests
{
    private static readonly string Page = File.ReadAllText(Path.Combine(ProgramRuns.Root, "docs", "server.md"));

    [Fact]
    public async Task The_page_about_servers_lists_each_service_and_no_other()
    {
        var folder = Directory.CreateTempSubdirectory("osmer-services-");
        try
        {
            // The server is disposed at the end of the try block, before its folder is deleted
            // below.
            await using var server = new Server(folder.FullName);
            // Both sides are sorted but not freed of duplicates, so a service listed twice on the
            // page fails as well.
            Assert.Equal(server.Services.Select(service => $"{service.Method} {service.Route}").Order(), ServiceRow().Matches(Page).Select(row => row.Groups[1].Value).Order());
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public async Task It_lists_the_folder_of_each_file_that_the_content_or_the_program_names()
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        var named = Addresses().Concat(Directory.EnumerateFiles(Path.Combine(ProgramRuns.Root, "src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => FileInCode().Matches(File.ReadAllText(file)).Select(address => address.Groups["address"].Value)));
        // Keeps an address up to its second slash: in "/img/a/b.png" that is at index 4, which
        // gives "/img/". The page may list further folders, as only missing ones are left over.
        Assert.Empty(named.Select(address => address[..(address.IndexOf('/', 1) + 1)]).Except(FolderRow().Matches(Page).Select(row => row.Groups[1].Value)));
    }

    /// <summary>All addresses in the content's tables.</summary>
    private static IEnumerable<string> Addresses()
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(ProgramRuns.Root, "build/packaged/db/content.db")};Mode=ReadOnly;Pooling=False");
        database.Open();
        var columns = Read("select tables.name, columns.name from sqlite_master tables, pragma_table_info(tables.name) columns where tables.type = 'table'");
        // Asks each column of each table for texts that look like "/folder/name.ending". The empty
        // first column only fills the pair that Read returns. The result is collected before the
        // database is closed.
        return [.. columns.SelectMany(column => Read($"select '', \"{column.Item2}\" from \"{column.Item1}\" where \"{column.Item2}\" like '/%/%.%'")).Select(found => found.Item2)];

        List<(string, string)> Read(string statement)
        {
            using var command = new SqliteCommand(statement, database);
            using var rows = command.ExecuteReader();
            var found = new List<(string, string)>();
            while (rows.Read()) found.Add((rows.GetString(0), rows.GetString(1)));
            return found;
        }
    }

    /// <summary>
    /// Captures method and route, as "GET /name", from rows that begin with them.
    /// </summary>
    [GeneratedRegex(@"^\| `([A-Z]+ /[^`]+)` \|", RegexOptions.Multiline)]
    private static partial Regex ServiceRow();

    [GeneratedRegex(@"^\| `(/\w+/)` \|", RegexOptions.Multiline)]
    private static partial Regex FolderRow();

    /// <summary>Behind the host of static files, or the whole address of a list.</summary>
    [GeneratedRegex("""Resources(?:\}| \+ \$?")(?<address>/\w+/)|= "(?<address>/\w+/[\w/]*\.json)""")]
    private static partial Regex FileInCode();
}
