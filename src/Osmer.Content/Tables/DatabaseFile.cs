/*
 * Builds a complete SQLite database from finished rows. The public Write lets Fill create it under
 * a temporary name and moves it over the target only once Fill has returned. Fill puts all tables
 * and the stamp row into one transaction and calls the private Write for each table. That method
 * relies on each row holding its values in the order of Table.Stored, which is how Table.Finish
 * returns them.
 */
using Microsoft.Data.Sqlite;
using Osmer.Engine;

namespace Osmer.Content.Tables;

/// <summary>Writes the tables into a SQLite file in one language, beside the old file and then into its place.</summary>
public static class DatabaseFile
{
    /// <summary>Holds one row that tells which content the file was built from.</summary>
    public const string StampTable = "content_stamp";

    public static void Write(string path, IReadOnlyDictionary<Table, List<string[]>> tables, bool english, string stamp)
    {
        SafeFile.MakeFolder(Path.GetDirectoryName(path)!);
        var unfinished = path + ".new";
        SafeFile.FreeName(path);
        SafeFile.FreeName(unfinished);
        try
        {
            // A build that failed for another reason than a full device leaves its file behind,
            // and CREATE TABLE would then fail on the tables in it.
            File.Delete(unfinished);
            Fill(unfinished, tables, english, stamp);
            File.Move(unfinished, path, true);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == SQLitePCL.raw.SQLITE_FULL)
        {
            File.Delete(unfinished);
            throw SafeFile.DeviceFull(path);
        }
    }

    private static void Fill(string path, IReadOnlyDictionary<Table, List<string[]>> tables, bool english, string stamp)
    {
        // A pooled connection would keep the file open after it is disposed, and the move or
        // delete that follows could fail.
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        // A half-built file is not moved into place, so it needs no journal to recover from. The
        // journal mode can't change inside a transaction, so this comes first.
        Run(connection, "PRAGMA journal_mode=OFF; PRAGMA synchronous=OFF;");
        using var transaction = connection.BeginTransaction();
        // Made before the others, so that a content table of the same name is the one refused,
        // with its own file in the message.
        Run(connection, $"CREATE TABLE {StampTable} (stamp TEXT, language TEXT)");
        foreach (var (table, rows) in tables)
        {
            try { Write(connection, table, rows); }
            catch (SqliteException error) when (error.SqliteErrorCode == SQLitePCL.raw.SQLITE_ERROR)
            {
                // Its name may be reserved, or that of another one.
                throw new ContentException($"content/tables/{table.Name}.csv: the database refuses this table: {error.Message}");
            }
        }

        Run(connection, $"INSERT INTO {StampTable} VALUES ($1, $2)", stamp, english ? "en" : "cn");
        transaction.Commit();
    }

    private static void Write(SqliteConnection connection, Table table, List<string[]> rows)
    {
        List<TableColumn> columns = [.. table.Stored];
        // A unique text column gets no constraint here, just an index below; Table.Finish has
        // already refused repeated values.
        var declared = columns.Select(column => $"\"{column.Name}\" {column.Kind.SqlType}{(column.IsPrimaryKey ? " PRIMARY KEY" : "")}");
        Run(connection, $"CREATE TABLE {Quoted(table.Name)} ({string.Join(", ", declared)})");
        using var insert = connection.CreateCommand();
        insert.CommandText = $"INSERT INTO {Quoted(table.Name)} VALUES ({string.Join(", ", columns.Select((_, i) => "$" + i))})";
        for (var i = 0; i < columns.Count; i++)
            insert.Parameters.Add("$" + i, columns[i].Kind.SqlType == "INTEGER" ? SqliteType.Integer : SqliteType.Text);
        foreach (var row in rows)
        {
            // An empty cell becomes NULL in an integer column but stays an empty text in the
            // others.
            for (var i = 0; i < row.Length; i++)
                insert.Parameters[i].Value = insert.Parameters[i].SqliteType == SqliteType.Text ? row[i] : row[i].Length == 0 ? DBNull.Value : int.Parse(row[i]);
            insert.ExecuteNonQuery();
        }
        // Indexes share one set of names with tables: column b of table a makes a_b, which clashes
        // with a table a_b and ends as a refusal in Fill.
        foreach (var column in columns.Where(column => column.Indexed && !column.IsPrimaryKey))
            Run(connection, $"CREATE INDEX {Quoted($"{table.Name}_{column.Name}")} ON {Quoted(table.Name)} (\"{column.Name}\")");
    }

    /// <summary>A table has the name of its file, which may hold anything.</summary>
    private static string Quoted(string name) => $"\"{name.Replace("\"", "\"\"")}\"";

    private static void Run(SqliteConnection connection, string sql, params string[] values)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + (i + 1), values[i]);
        command.ExecuteNonQuery();
    }
}
