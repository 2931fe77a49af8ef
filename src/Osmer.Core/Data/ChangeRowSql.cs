namespace Osmer.Core.Data;

/// <summary>Writes the statement that applies one change row of the server.</summary>
internal static class ChangeRowSql
{
    /// <summary>Nothing for a type that is none of "insert", "delete" and "update"; a changed key moves the row.</summary>
    /// <param name="record">What the log calls the row.</param>
    public static SqlStatement? For(
        string type, string table, string keyColumn, string oldKey, string key, IReadOnlyList<(string Column, string? Value)> values, string record = "SubmodelDefinition")
    {
        var statement = type.ToLowerInvariant() switch
        {
            "insert" => Sql.Statement($"insert into {Sql.Name(table)} ({Sql.Names(values.Select(pair => pair.Column))}) values {values.Select(pair => pair.Value)}"),
            "delete" => Sql.Statement($"delete from {Sql.Name(table)} where {Sql.Name(keyColumn)} = {key}"),
            "update" => Sql.Statement($"update {Sql.Name(table)} set {Sql.Set(values)} where {Sql.Name(keyColumn)} = {oldKey}"),
            _ => null,
        };
        if (statement is not null) osmer_log.osmer_write_log($"{record}--sql---{statement}");
        return statement;
    }
}
