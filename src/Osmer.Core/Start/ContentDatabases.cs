using Microsoft.Data.Sqlite;
using static Osmer.Core.PlainSql;

namespace Osmer.Core;

/// <summary>Brings the packaged content to where the viewer reads it, and leaves alone what users keep in the same files.</summary>
public static class ContentDatabases
{
    private const string StampTable = "content_stamp";

    /// <summary>Of the files in which a database lies.</summary>
    private static readonly string[] Endings = ["", "-journal", "-wal", "-shm"];

    /// <summary>The tables whose rows are the user's own.</summary>
    private static readonly string[] UserTables = ["veva_bookmark", "MarkerEntityLocal"];

    /// <summary>Does so for a database and its English twin; false when one of them isn't there afterwards, as on a full disk.</summary>
    public static bool BringUpToDate(EngineFiles files, string relativePath)
    {
        var isThere = true;
        foreach (var path in (string[])[relativePath, EnglishTwin(relativePath)])
        {
            var (packaged, file) = (Path.Combine(files.Packaged, path), Path.Combine(files.Data, path));
            try
            {
                if (File.Exists(packaged)) Install(packaged, file);
                else EngineLog.Error($"The packaged content '{packaged}' is missing.");
            }
            catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
            {
                EngineLog.Error(error, $"bringing '{path}' up to date");
                isThere &= File.Exists(file);
            }
        }

        return isThere;
    }

    public static string EnglishTwin(string path) =>
        path.EndsWith(".db", StringComparison.Ordinal) ? path[..^3] + "_en.db" : path;

    private static void Install(string packaged, string file)
    {
        SafeFile.MakeFolder(Path.GetDirectoryName(file)!);
        // Another window may start at the same moment, and must neither see half a file nor take a new one for damaged.
        using var turn = SafeFile.TakeTurn(file);
        foreach (var ending in Endings)
        {
            SafeFile.FreeName(file + ending);
            if (new FileInfo(file + ending).LinkTarget is not null) MakeOwn(file + ending);
            MakeWritable(file + ending);
        }

        // It may be a pipe, which holds nothing either.
        if (new FileInfo(file) is { Exists: true, Length: 0 }) MakeOwn(file);
        var isDamaged = File.Exists(file);
        if (isDamaged && RenewIfSound(packaged, file)) return;
        var copy = $"{file}.{Guid.NewGuid():N}.new";
        try
        {
            File.Copy(packaged, copy, overwrite: true);
            MakeWritable(copy);
            if (isDamaged) DamagedDatabase.Rescue(file, UserTables, copy);
            else if (File.Exists(file)) return; // On a slow drive the turn may have passed to another window.
            // A journal that stayed would be played into the new file.
            foreach (var ending in Endings)
                if (File.Exists(file + ending)) File.Move(file + ending, file + ".damaged" + ending, overwrite: true);
            File.Move(copy, file);
        }
        finally
        {
            Osmer_DirFiles.DelFile(copy);
        }
    }

    /// <summary>What a link leads to is read, but content is written only into a file of our own.</summary>
    private static void MakeOwn(string file) => SafeFile.Write(file, writer =>
    {
        using var there = OrdinaryFile.OpenRead(file);
        there.CopyTo(writer.BaseStream);
    }, mustLast: true);

    /// <summary>A program that is shared read-only has read-only content, and a copy takes that along.</summary>
    private static void MakeWritable(string path)
    {
        if (new FileInfo(path) is { Exists: true, IsReadOnly: true } file) file.IsReadOnly = false;
    }

    private static bool RenewIfSound(string packaged, string file)
    {
        using var connection = Open(file);
        if (Fault(connection) is { } fault)
        {
            EngineLog.Error($"'{file}' is damaged and is kept as '{file}.damaged': {fault}");
            return false;
        }

        Renew(connection, packaged);
        return true;
    }

    private static string? Fault(SqliteConnection connection)
    {
        try
        {
            var verdict = Read(connection, "PRAGMA quick_check(1)")[0][0];
            if (verdict != "ok") return verdict;
            // A run that ended in the middle of a long update has left the write-ahead log on.
            Run(connection, "PRAGMA journal_mode = delete");
            return null;
        }
        catch (SqliteException error) when (error.SqliteErrorCode is SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_CORRUPT)
        {
            return error.Message;
        }
    }

    /// <summary>Takes over the tables of another build, or those that are missing or wrong here: all or none of them.</summary>
    private static void Renew(SqliteConnection connection, string packaged)
    {
        Run(connection, "ATTACH $1 AS packaged", packaged);
        var kept = UserTables.Where(table => Exists(connection, "main", table)).ToHashSet();
        // The stamp is only looked at in a table that is as it should be.
        if (WrongTables(connection).Where(table => !kept.Contains(table)).ToHashSet() is { Count: > 0 } wrong)
            EngineLog.Warn($"'{connection.DataSource}' gets its content anew, for these tables were missing or changed: {string.Join(", ", wrong)}");
        else if (Stamp(connection, "main") == Stamp(connection, "packaged")) return;

        using var transaction = connection.BeginTransaction();
        var (tables, indexes) = (Schema(connection, "table"), Schema(connection, "index"));
        foreach (var (_, name, _) in tables.Concat(indexes).Where(entry => !kept.Contains(entry.Table)))
            FreeName(connection, name);
        foreach (var (table, _, sql) in tables.Where(entry => !kept.Contains(entry.Table)))
        {
            Run(connection, sql);
            Run(connection, $"INSERT INTO main.{Quoted(table)} SELECT * FROM packaged.{Quoted(table)}");
        }
        foreach (var (_, _, sql) in indexes.Where(entry => !kept.Contains(entry.Table)))
            Run(connection, sql);
        transaction.Commit();
    }

    private static IEnumerable<string> WrongTables(SqliteConnection connection) =>
        Read(connection, """
            SELECT tbl_name FROM (
                SELECT type, name, tbl_name, sql FROM packaged.sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'
                EXCEPT SELECT type, name, tbl_name, sql FROM main.sqlite_master)
            """).Select(row => row[0]);

    /// <summary>Removes whatever bears a name that the content needs, a view too.</summary>
    private static void FreeName(SqliteConnection connection, string name)
    {
        foreach (var row in Read(connection, "SELECT type, name FROM main.sqlite_master WHERE name = $1 COLLATE NOCASE AND type <> 'trigger'", name))
            Run(connection, $"DROP {row[0]} main.{Quoted(row[1])}");
    }

    private static string? Stamp(SqliteConnection connection, string database) =>
        Exists(connection, database, StampTable) ? Read(connection, $"SELECT stamp FROM {database}.{StampTable}").FirstOrDefault()?[0] : null;

    private static bool Exists(SqliteConnection connection, string database, string table) =>
        Read(connection, $"SELECT name FROM {database}.sqlite_master WHERE type = 'table' AND name = $1", table).Count > 0;

    /// <summary>What the package consists of: the table, the name of the table or index, and the statement that makes it.</summary>
    private static List<(string Table, string Name, string Sql)> Schema(SqliteConnection connection, string type) =>
        [.. Read(connection, "SELECT tbl_name, name, sql FROM packaged.sqlite_master WHERE type = $1 AND sql IS NOT NULL AND name NOT LIKE 'sqlite_%'", type)
            .Select(row => (row[0], row[1], row[2]))];

    private static List<string[]> Read(SqliteConnection connection, string sql, params string[] values)
    {
        using var command = Command(connection, sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<string[]>();
        while (reader.Read())
            rows.Add([.. Enumerable.Range(0, reader.FieldCount).Select(reader.GetString)]);
        return rows;
    }
}
