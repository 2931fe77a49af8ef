namespace Osmer.Core.Data;

/// <summary>Writes the statement that applies one change row of the server.</summary>
internal static class ChangeRowSql
{
    /// <summary>Nothing for a type that is none of "insert", "delete" and "update"; a changed key moves the row.</summary>
    public static SqlStatement? For(
        string type, string table, string keyColumn, string oldKey, string key, IReadOnlyList<(string Column, string? Value)> values)
    {
        var statement = type.ToLowerInvariant() switch
        {
            "insert" => Sql.Statement($"insert into {Sql.Name(table)} ({Sql.Names(values.Select(pair => pair.Column))}) values {values.Select(pair => pair.Value)}"),
            "delete" => Sql.Statement($"delete from {Sql.Name(table)} where {Sql.Name(keyColumn)} = {key}"),
            "update" => Sql.Statement($"update {Sql.Name(table)} set {Sql.Set(values)} where {Sql.Name(keyColumn)} = {oldKey}"),
            _ => null,
        };
        if (statement is not null) osmer_log.osmer_write_log($"SubmodelDefinition--sql---{statement}");
        return statement;
    }
}
