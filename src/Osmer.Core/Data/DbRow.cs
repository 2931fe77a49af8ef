namespace Osmer.Core.Data;

/// <summary>One row of a query, read by column name.</summary>
public readonly struct DbRow
{
    private readonly DbRows rows;
    private readonly object?[] values;

    internal DbRow(DbRows rows, object?[] values) => (this.rows, this.values) = (rows, values);

    /// <summary>The column's text; an empty one for nothing.</summary>
    public string this[string column] => DbRows.TextOf(rows.ValueOf(values, column));

    /// <summary>The column's text without its double quotes.</summary>
    public string Plain(string column) => this[column].Replace("\"", "");

    /// <summary>The column's whole number; 0 for nothing, and for a text that is none, which is logged.</summary>
    public int Number(string column) => rows.NumberOf(values, column);

    public bool Has(string column) => rows.HasColumn(column);

    /// <summary>The value as SQLite holds it: long, double, string, byte[] or null.</summary>
    internal object? Raw(string column) => rows.ValueOf(values, column);
}
