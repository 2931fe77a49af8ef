using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>One change that the server made to one row of a table.</summary>
public sealed class IncrementalDataDefinition
{
    public IncrementalDataDefinition(JObject data)
    {
        Id = ChangeRowJson.Number(data, "id");
        Type = ChangeRowJson.Text(data, "type");
        Database = ChangeRowJson.Text(data, "database");
        Table = ChangeRowJson.Text(data, "table");
        Data = Json.ParseObject(ChangeRowJson.Text(data, "data"));
        Old = Json.ParseObject(ChangeRowJson.Text(data, "old"));
        UpdateTime = ChangeRowJson.Text(data, "updateTime");
        DbVersions = ChangeRowJson.Text(data, "dbVersions");
        DataId = ChangeRowJson.Text(data, "dataId");
    }

    public int Id { get; }

    /// <summary>"insert", "update" or "delete", in any case.</summary>
    public string Type { get; }

    public string Database { get; }

    public string Table { get; }

    /// <summary>The row's new values, or nothing.</summary>
    public JObject? Data { get; }

    /// <summary>The row's values before an update, or nothing.</summary>
    public JObject? Old { get; }

    /// <summary>The time of the change as the server writes it; it gets it back unchanged.</summary>
    public string UpdateTime { get; }

    public string DbVersions { get; }

    public string DataId { get; }

    /// <summary>The statement that applies the change, once it is made.</summary>
    public SqlStatement? ExecuteSql { get; set; }
}
