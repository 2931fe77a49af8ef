namespace Osmer.Core.Data;

/// <summary>Writes the parts of a statement that are neither text nor a single value.</summary>
public static class Sql
{
    /// <summary>Makes a statement where the compiler would otherwise take the text for a plain one.</summary>
    public static SqlStatement Statement(SqlStatement statement) => statement;

    /// <summary>A table or column by a name that the code doesn't spell out itself.</summary>
    public static SqlNames Name(string name) => new('"' + name.Replace("\"", "\"\"") + '"');

    public static SqlNames Names(IEnumerable<string> names) => new(string.Join(", ", names.Select(name => Name(name).Text)));

    /// <summary>Columns with their types, for a new table.</summary>
    public static SqlNames Columns(IEnumerable<(string Name, string Type)> columns) =>
        new(string.Join(", ", columns.Select(column => $"{Name(column.Name).Text} {column.Type}")));

    /// <summary>"1, 2" without brackets, behind "select".</summary>
    public static SqlValues Values(IEnumerable<string?> values) => new(values);

    /// <summary>"a = 1, b = 2" behind "set".</summary>
    public static SqlPairs Set(IEnumerable<(string Column, string? Value)> pairs) => new(pairs, ", ");

    /// <summary>"a = 1 and b = 2" behind "where".</summary>
    public static SqlPairs All(IEnumerable<(string Column, string? Value)> pairs) => new(pairs, " and ");
}
