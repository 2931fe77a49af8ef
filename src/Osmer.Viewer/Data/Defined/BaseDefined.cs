using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Data;

/// <summary>Turns change rows of the server into statements for any table.</summary>
public class BaseDefined
{
    public virtual string tableName { get; set; } = "";

    /// <summary>The column by which a change row finds the row that it changes.</summary>
    public virtual string PrimaryKey { get; set; } = "id";

    /// <summary>The statement that applies the change, or none. The columns are those that the server sends.</summary>
    public virtual SqlStatement? GetSqlByUpdateData(IncrementalDataDefinition change)
    {
        if (change.Data is null) return null;
        var key = ChangeRowJson.Text(change.Data, PrimaryKey);
        var oldKey = change.Old is null ? "" : ChangeRowJson.Text(change.Old, PrimaryKey);
        return ChangeRowSql.For(change.Type, tableName, PrimaryKey, string.IsNullOrWhiteSpace(oldKey) ? key : oldKey, key, Values(change.Data));
    }

    private static List<(string Column, string? Value)> Values(JObject data) =>
        [.. data.Properties().Select(column => (column.Name, (string?)ChangeRowJson.Text(column.Value)))];
}
