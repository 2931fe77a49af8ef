using Microsoft.Data.Sqlite;
using static Osmer.Core.PlainSql;

namespace Osmer.Core;

/// <summary>Brings the packaged content to where the viewer reads it, and leaves alone what users keep in the same files.</summary>
public static class ContentDatabases
{
    private const string StampTable = "content_stamp";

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
        if (File.Exists(file) && RenewIfSound(packaged, file)) return;
        var copy = file + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.Copy(packaged, copy, overwrite: true);
            if (File.Exists(file)) DamagedDatabase.Rescue(file, UserTables, copy);
            // A journal that stayed would be played into the new file.
            foreach (var ending in (string[])["", "-journal", "-wal", "-shm"])
                if (File.Exists(file + ending)) File.Move(file + ending, file + ".damaged" + ending, overwrite: true);
            File.Move(copy, file);
        }
        finally
        {
            Osmer_DirFiles.DelFile(copy);
        }
    }

    private static bool RenewIfSound(string packaged, string file)
    {
        string verdict;
        try
        {
            using var connection = Open(file);
            verdict = Read(connection, "PRAGMA quick_check(1)")[0].Table;
            if (verdict == "ok")
            {
                // A run that ended in the middle of a long update has left the write-ahead log on.
                Run(connection, "PRAGMA journal_mode = delete");
                Renew(connection, packaged);
                return true;
            }
        }
        catch (SqliteException error) when (error.SqliteErrorCode is SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_CORRUPT)
        {
            verdict = error.Message;
        }

        EngineLog.Error($"'{file}' is damaged and is kept as '{file}.damaged': {verdict}");
        return false;
    }

    /// <summary>Takes over the tables of another build, all or none of them.</summary>
    private static void Renew(SqliteConnection connection, string packaged)
    {
        Run(connection, "ATTACH $1 AS packaged", packaged);
        if (Stamp(connection, "main") == Stamp(connection, "packaged")) return;

        using var transaction = connection.BeginTransaction();
        var kept = UserTables.Where(table => Exists(connection, "main", table)).ToHashSet();
        foreach (var (table, _) in Schema(connection, "table").Where(entry => !kept.Contains(entry.Table)))
            Run(connection, $"DROP TABLE IF EXISTS main.{Quoted(table)}");
        foreach (var (table, sql) in Schema(connection, "table").Where(entry => !kept.Contains(entry.Table)))
        {
            Run(connection, sql);
            Run(connection, $"INSERT INTO main.{Quoted(table)} SELECT * FROM packaged.{Quoted(table)}");
        }
        foreach (var (_, sql) in Schema(connection, "index").Where(entry => !kept.Contains(entry.Table)))
            Run(connection, sql);
        transaction.Commit();
    }

    private static string? Stamp(SqliteConnection connection, string database) =>
        Exists(connection, database, StampTable) ? Read(connection, $"SELECT stamp FROM {database}.{StampTable}").FirstOrDefault().Table : null;

    private static bool Exists(SqliteConnection connection, string database, string table) =>
        Read(connection, $"SELECT name FROM {database}.sqlite_master WHERE type = 'table' AND name = $1", table).Count > 0;

    /// <summary>What the package consists of: each table's name, and the statement that makes the table or index.</summary>
    private static List<(string Table, string Sql)> Schema(SqliteConnection connection, string type) =>
        Read(connection, "SELECT tbl_name, sql FROM packaged.sqlite_master WHERE type = $1 AND sql IS NOT NULL AND name NOT LIKE 'sqlite_%'", type);

    private static List<(string Table, string Sql)> Read(SqliteConnection connection, string sql, params string[] values)
    {
        using var command = Command(connection, sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<(string, string)>();
        while (reader.Read())
            rows.Add((reader.GetString(0), reader.FieldCount > 1 ? reader.GetString(1) : ""));
        return rows;
    }
}
