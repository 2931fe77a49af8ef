/*
 * Opens SQLite files and builds commands with numbered parameters for ContentDatabases and
 * DamagedDatabase.
 */
using Microsoft.Data.Sqlite;

namespace Osmer.Core;

/// <summary>Statements for the work on whole database files before the viewer opens them; a failure throws.</summary>
internal static class PlainSql
{
    public static SqliteConnection Open(string file)
    {
        // Without pooling, disposing the connection closes the file, which ContentDatabases may
        // then move or replace.
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 2 }.ToString());
        connection.Open();
        return connection;
    }

    public static void Run(SqliteConnection connection, string sql, params object[] values)
    {
        using var command = Command(connection, sql, values);
        command.ExecuteNonQuery();
    }

    public static SqliteCommand Command(SqliteConnection connection, string sql, object[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        // Parameters count from one: the first value becomes $1.
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + (i + 1), values[i]);
        return command;
    }

    /// <summary>
    /// Names can't be bound as parameters, so they are quoted: a"b becomes "a""b".
    /// </summary>
    public static string Quoted(string name) => "\"" + name.Replace("\"", "\"\"") + "\"";
}
