using Microsoft.Data.Sqlite;

namespace Osmer.Core;

/// <summary>Brings the packaged content to where the viewer reads it, and leaves alone what users keep in the same files.</summary>
public static class ContentDatabases
{
    private const string StampTable = "content_stamp";

    /// <summary>The tables whose rows are the user's own.</summary>
    private static readonly string[] UserTables = ["veva_bookmark", "MarkerEntityLocal"];

    /// <summary>Does so for a database and its English twin.</summary>
    public static void BringUpToDate(EngineFiles files, string relativePath)
    {
        foreach (var path in (string[])[relativePath, EnglishTwin(relativePath)])
        {
            var packaged = Path.Combine(files.Packaged, path);
            try
            {
                if (File.Exists(packaged)) Install(packaged, Path.Combine(files.Data, path));
                else EngineLog.Error($"The packaged content '{packaged}' is missing.");
            }
            catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
            {
                EngineLog.Error(error, $"bringing '{path}' up to date");
            }
        }
    }

    private static string EnglishTwin(string path) =>
        path.EndsWith(".db", StringComparison.Ordinal) ? path[..^3] + "_en.db" : path;

    private static void Install(string packaged, string file)
    {
        if (File.Exists(file))
        {
            try
            {
                Renew(packaged, file);
                return;
            }
            catch (SqliteException error) when (error.SqliteErrorCode is SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_CORRUPT)
            {
                EngineLog.Error(error, $"reading '{file}', which is kept as '{file}.damaged',");
                File.Move(file, file + ".damaged", overwrite: true);
            }
        }

        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Copy(packaged, file + ".new", overwrite: true);
        File.Move(file + ".new", file);
    }

    /// <summary>Takes over the tables of another build, all or none of them.</summary>
    private static void Renew(string packaged, string file)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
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

    private static void Run(SqliteConnection connection, string sql, params string[] values)
    {
        using var command = Command(connection, sql, values);
        command.ExecuteNonQuery();
    }

    private static SqliteCommand Command(SqliteConnection connection, string sql, string[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + (i + 1), values[i]);
        return command;
    }

    private static string Quoted(string name) => "\"" + name.Replace("\"", "\"\"") + "\"";
}
