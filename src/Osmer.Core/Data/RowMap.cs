namespace Osmer.Core.Data;

/// <summary>A row whose values are known by name: texts, or rows and lists of rows inside it. What is missing is nothing.</summary>
public sealed class RowMap : Dictionary<string, object?>
{
    public RowMap()
    {
    }

    public RowMap(DbRow row, IEnumerable<string> columns)
    {
        foreach (var column in columns) this[column] = row[column];
    }

    public new object? this[string key]
    {
        get => this.GetValueOrDefault(key);
        set => base[key] = value;
    }

    /// <summary>The value's text without any double quote.</summary>
    public string Text(string key) => StringUtils.ToStr(this[key]);

    /// <summary>The value's text as it stands, for JSON.</summary>
    public string PlainText(string key) => this[key]?.ToString() ?? "";
}
