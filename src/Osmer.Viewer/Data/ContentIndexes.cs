/*
 * Creates the missing ones of a fixed list of single-column indexes on a SQLite connection. Add
 * asks the database's own catalogue which of the tables, columns and indexes exist, then sends one
 * batch for what is left. Calling it again is harmless to finished work, because an index is
 * recognised by the name that IndexName derives from its table and column.
 */
using Microsoft.Data.Sqlite;

namespace Osmer.Viewer.Data;

/// <summary>Adds indexes on the columns by which a tap on the body looks things up.</summary>
internal static class ContentIndexes
{
    private static readonly (string Table, string Column)[] Keys =
    [
        ("veva_noun", "nounNo"),
        ("veva_submodel", "sm_name"),
        ("veva_file_download", "ref_name"),
        ("res_relation", "sm_name"),
        ("res_web", "rw_id"),
        ("acu_submodel", "qiu"),
        ("acu_submodel", "zhen"),
        ("veva_bzjg", "sm_name"),
        ("veva_rgb", "mod_name"),
        ("osmer_anim_info", "am_no"),
    ];

    public static void Add(SqliteConnection connection)
    {
        var missing = Keys.Where(key => Exists(connection, key.Table, key.Column) && !IsIndexed(connection, IndexName(key))).ToList();
        if (missing.Count == 0) return;
        using var command = connection.CreateCommand();
        // Identifiers can't be bound as parameters, so they are written into the text; they come
        // only from Keys.
        command.CommandText = string.Concat(missing.Select(key => $"create index {IndexName(key)} on {key.Table} ({key.Column});"));
        // A failing statement ends the batch and is logged; indexes created before it stay, and a
        // later call tries only the rest.
        try { command.ExecuteNonQuery(); }
        catch (SqliteException error) { EngineLog.Error(error, $"Indexing {connection.DataSource}"); }
    }

    /// <summary>
    /// The pair res_web and rw_id gives by_res_web_rw_id. With another pattern, existing indexes
    /// would go unrecognised and be built twice.
    /// </summary>
    private static string IndexName((string Table, string Column) key) => $"by_{key.Table}_{key.Column}";

    private static bool Exists(SqliteConnection connection, string table, string column) =>
        Ask(connection, "select count(*) from pragma_table_info($1) where name = $2 collate nocase", table, column);

    private static bool IsIndexed(SqliteConnection connection, string index) =>
        Ask(connection, "select count(*) from sqlite_master where type = 'index' and name = $1", index);

    private static bool Ask(SqliteConnection connection, string text, params string[] values)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue("$" + (i + 1), values[i]);
        return command.ExecuteScalar() is long and > 0;
    }
}
