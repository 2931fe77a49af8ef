using Osmer.Engine;

namespace Osmer.Content.Tables;

/// <summary>A row as its author wrote it, or as the builder made it; knows where its values stand.</summary>
public sealed class TableRow(string file, IReadOnlyDictionary<string, TableColumn> columns, IReadOnlyDictionary<string, CsvCell> cells, int line)
{
    private readonly Dictionary<string, string> replaced = [];

    /// <summary>Values of the builder that need no completing.</summary>
    public IReadOnlyDictionary<string, string>? Stored { get; init; }

    /// <summary>The written text of a column, or what the column says for empty cells; the builder may put another in its place.</summary>
    public string this[string column]
    {
        get
        {
            if (replaced.TryGetValue(column, out var built)) return built;
            if (cells.GetValueOrDefault(column).Text is { Length: > 0 } text) return text;
            return columns.GetValueOrDefault(column)?.Default switch
            {
                null or TableColumn.RowNumber => "",
                ['$', .. var other] => this[other],
                var standard => standard,
            };
        }

        set => replaced[column] = value;
    }

    /// <summary>A row of the same place in the file that may be given other values.</summary>
    public TableRow Copy() => new(file, columns, cells, line) { Stored = Stored };

    public string Fault(string column, string message)
    {
        var cell = cells.GetValueOrDefault(column);
        return $"{file}:{(cell.Line > 0 ? cell.Line : line)}:{Math.Max(cell.Character, 1)}: {column.Replace(TableColumn.English, "")}: {message}";
    }

    /// <summary>Makes something of the text of a column; what is wrong with it is told with its place.</summary>
    public T Read<T>(string column, Func<string, T> read)
    {
        try
        {
            return read(this[column]);
        }
        catch (FormatException e)
        {
            throw new ContentException(Fault(column, e.Message));
        }
    }
}
