using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Any table by its name: turns change rows and records into statements, and holds the rows of a record type.</summary>
public class BaseDefined
{
    private readonly Dictionary<string, object> list = [];

    public virtual string tableName { get; set; } = "";

    /// <summary>The column by which a change row finds the row that it changes.</summary>
    public virtual string PrimaryKey { get; set; } = "id";

    /// <summary>The member of a record that tells it from all others.</summary>
    public virtual string PrimaryFieldKey => "id";

    /// <summary>The rows that <see cref="Initialize{T}"/> has read, by the text of their key.</summary>
    [Offered]
    public IReadOnlyDictionary<string, object> GetAllData() => list;

    /// <summary>Reads the table that is named like the record type unless that is done, then calls back.</summary>
    [Offered]
    public virtual IEnumerator<Step?> Initialize<T>(Action callback) where T : class, new()
    {
        var table = typeof(T).Name;
        if (!DefinedManager.IsParsed(table))
        {
            list.Clear();
            var key = RowType<T>.Either.Members.Single(member => member.Name == PrimaryFieldKey);
            foreach (var row in DBUtils._DBInstance().SelectTableDataByField<T>(table)) list.Add(key.TextOf(row), row);
            yield return null;
            osmer_log.osmer_write_log($"模型信息字典长度---{list.Count}");
            DefinedManager.AddText(table);
        }
        callback();
    }

    /// <summary>The statement that applies the change, or none. The columns are those that the server sends.</summary>
    public virtual SqlStatement? GetSqlByUpdateData(IncrementalDataDefinition change) =>
        change.Data is { } data ? Statement(change.Type, KeyOf(change.Old), KeyOf(data), Values(data)) : null;

    [Offered]
    public SqlStatement Add(JObject data) => Statement("insert", "", "", Values(data))!;

    /// <summary>Without an old key the new one finds the row.</summary>
    [Offered]
    public SqlStatement Update(JObject data, string oldPrimaryKeyValue) => Statement("update", oldPrimaryKeyValue, KeyOf(data), Values(data))!;

    /// <summary>Inserts a record; the map names the column for each of its members.</summary>
    [Offered]
    public SqlStatement Add<T>(T model, IReadOnlyDictionary<string, string> filedTableNameDic) where T : class, new() =>
        Statement("insert", "", "", Values(model, filedTableNameDic))!;

    [Offered]
    public SqlStatement Update<T>(T model, IReadOnlyDictionary<string, string> filedTableNameDic, string oldPrimaryKeyValue) where T : class, new() =>
        Statement("update", oldPrimaryKeyValue, TextOf(model, PrimaryFieldKey), Values(model, filedTableNameDic))!;

    private static List<(string Column, string? Value)> Values(JObject data) =>
        [.. data.Properties().Select(column => (column.Name, (string?)ChangeRowJson.Text(column.Value)))];

    private static List<(string Column, string? Value)> Values<T>(T model, IReadOnlyDictionary<string, string> columns) where T : class, new() =>
        [.. columns.Select(pair => (pair.Value, (string?)TextOf(model, pair.Key)))];

    private static string TextOf<T>(T model, string member) where T : class, new() =>
        RowType<T>.Either.Members.Single(known => known.Name == member).TextOf(model);

    private string KeyOf(JObject? data) => data is null ? "" : ChangeRowJson.Text(data, PrimaryKey);

    private SqlStatement? Statement(string type, string oldKey, string key, List<(string Column, string? Value)> values) =>
        ChangeRowSql.For(type, tableName, PrimaryKey, string.IsNullOrWhiteSpace(oldKey) ? key : oldKey, key, values);
}
