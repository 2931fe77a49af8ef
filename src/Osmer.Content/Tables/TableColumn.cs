namespace Osmer.Content.Tables;

/// <summary>
/// A column as the header of a table declares it: <c>name:kind</c>, then <c>unique</c> or <c>index</c> where rows are looked up by it,
/// then <c>->table.column</c> where it names rows of another table,
/// then <c>=value</c> for cells left empty, where <c>$name</c> takes the value of another column.
/// </summary>
public sealed record TableColumn(string Name, ColumnKind Kind)
{
    /// <summary>Marks a column that holds the English text for the column of the same name.</summary>
    public const string English = "@en";

    /// <summary>The value for empty cells of an integer column that numbers the rows.</summary>
    public const string RowNumber = "#";

    public const string Arrow = "->";

    /// <summary>The table and column whose values the cells list; empty for most.</summary>
    public string Target { get; private init; } = "";

    public bool Unique { get; private init; }
    public bool Indexed { get; private init; }
    public string Default { get; private init; } = "";
    public bool IsEnglish => Name.EndsWith(English, StringComparison.Ordinal);
    public bool IsPrimaryKey => Unique && Kind.SqlType == "INTEGER";

    public static TableColumn Read(string text)
    {
        string declaration = text, standard = "";
        if (text.IndexOf('=') is var equals and >= 0) (declaration, standard) = (text[..equals], text[(equals + 1)..]);
        var words = declaration.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || words[0].Split(':') is not [var name, var kind] || !IsName(name.Replace(English, "")))
            throw new FormatException($"expected a column like sm_name:text, found \"{text}\"");
        if (!ColumnKind.All.TryGetValue(kind, out var known))
            throw new FormatException($"expected one of {string.Join(", ", ColumnKind.All.Keys)} after \"{name}:\", found \"{kind}\"");
        if (words[1..].FirstOrDefault(word => word is not ("unique" or "index") && !word.StartsWith(Arrow, StringComparison.Ordinal)) is { } other)
            throw new FormatException($"expected \"unique\", \"index\" or \"{Arrow}table.column\" after \"{name}:{kind}\", found \"{other}\"");
        return new TableColumn(name, known)
        {
            Unique = words.Contains("unique"),
            Indexed = words.Contains("unique") || words.Contains("index"),
            Target = words.FirstOrDefault(word => word.StartsWith(Arrow, StringComparison.Ordinal))?[Arrow.Length..] ?? "",
            Default = standard,
        };
    }

    private static bool IsName(string text) => text.Length > 0 && text.All(c => char.IsAsciiLetterOrDigit(c) || c == '_');
}
