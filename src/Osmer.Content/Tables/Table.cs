using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>A table of the content: columns and rows as the authors wrote them, to which generated rows are added; hands out finished values in one language.</summary>
public sealed class Table
{
    private readonly record struct Row(IReadOnlyDictionary<string, CsvCell> Cells, int Line);

    private readonly string file;
    private readonly List<Row> rows = [];
    private readonly Dictionary<string, TableColumn> byName;

    private Table(string name, string file, List<TableColumn> columns)
    {
        Name = name;
        this.file = file;
        Columns = columns;
        byName = columns.ToDictionary(column => column.Name);
    }

    public string Name { get; }

    public IReadOnlyList<TableColumn> Columns { get; }

    /// <summary>The columns as the database knows them: English texts take the place of Chinese ones in the English file.</summary>
    public IEnumerable<TableColumn> Stored => Columns.Where(column => !column.IsEnglish);

    public static Table Read(string file, string text)
    {
        List<List<CsvCell>> records = CsvText.Read(file, text);
        if (records.Count == 0)
            throw new ContentException($"{file}:1:1: expected a line that names the columns");
        var faults = new List<string>();
        var table = new Table(Path.GetFileNameWithoutExtension(file), file, Header(file, records[0], faults));
        foreach (List<CsvCell> record in records.Skip(1))
        {
            if (record.Count > table.Columns.Count)
                faults.Add($"{file}:{record[0].Line}:{record[table.Columns.Count].Character}: expected {table.Columns.Count} values, found {record.Count}; a value that holds a comma needs quotes");
            else
                table.rows.Add(new Row(record.Zip(table.Columns).ToDictionary(pair => pair.Second.Name, pair => pair.First), record[0].Line));
        }
        return faults.Count == 0 ? table : throw new ContentException(faults);
    }

    private static List<TableColumn> Header(string file, List<CsvCell> record, List<string> faults)
    {
        var columns = new List<TableColumn>();
        foreach (CsvCell cell in record)
        {
            try
            {
                TableColumn column = TableColumn.Read(cell.Text);
                if (columns.Any(other => other.Name == column.Name))
                    throw new FormatException($"the column {column.Name} is there twice");
                if (column.IsEnglish && columns.All(other => other.Name + TableColumn.English != column.Name))
                    throw new FormatException($"expected the column {column.Name.Replace(TableColumn.English, "")} before its English one");
                columns.Add(column);
            }
            catch (FormatException e)
            {
                faults.Add($"{file}:{cell.Line}:{cell.Character}: {e.Message}");
            }
        }
        return faults.Count == 0 ? columns : throw new ContentException(faults);
    }

    /// <summary>Adds a row made by the builder. Its values are named by column; the table need not declare all of them.</summary>
    public void Add(IReadOnlyDictionary<string, string> values) =>
        rows.Add(new Row(values.Where(v => byName.ContainsKey(v.Key)).ToDictionary(v => v.Key, v => new CsvCell(v.Value, 0, 0)), 0));

    /// <summary>The rows as far as they stand there now, each answering the written text of a column.</summary>
    public IReadOnlyList<Func<string, string>> Rows => [.. rows.Select(row => (Func<string, string>)(column => ValueOf(row, column)))];

    /// <summary>Checks all values and writes them out in full, in the order of <see cref="Stored"/>.</summary>
    public List<string[]> Finish(PartList parts, bool english)
    {
        var faults = new List<string>();
        var finished = new List<string[]>();
        var taken = Stored.Where(column => column.Unique).ToDictionary(column => column.Name, _ => new HashSet<string>());
        foreach (Row row in rows)
        {
            RowContext context = ContextOf(row, parts);
            var values = new List<string>();
            foreach (TableColumn column in Stored)
            {
                CsvCell cell = row.Cells.GetValueOrDefault(column.Name);
                try
                {
                    string value = column.Kind.Complete(InLanguage(row, column, english, ref cell), context);
                    if (value == TableColumn.RowNumber || (value.Length == 0 && column.Default == TableColumn.RowNumber))
                        value = (finished.Count + 1).ToString();
                    if (column.Unique && !taken[column.Name].Add(value))
                        throw new FormatException($"expected a value that no other row has, found \"{value}\" again");
                    values.Add(value);
                }
                catch (StatesUnknownException)
                {
                    // The column with the parts tells what is wrong.
                }
                catch (FormatException e)
                {
                    faults.Add($"{file}:{(cell.Line > 0 ? cell.Line : row.Line)}:{Math.Max(cell.Character, 1)}: {column.Name}: {e.Message}");
                }
            }
            finished.Add([.. values]);
        }
        return faults.Count == 0 ? finished : throw new ContentException(faults);
    }

    private string InLanguage(Row row, TableColumn column, bool english, ref CsvCell cell)
    {
        string text = ValueOf(row, column.Name);
        if (!english || !byName.TryGetValue(column.Name + TableColumn.English, out TableColumn? translation))
            return text;
        cell = row.Cells.GetValueOrDefault(translation.Name, cell);
        string translated = ValueOf(row, translation.Name);
        return translated.Length > 0 || text.Length == 0 ? translated : throw new FormatException($"expected the English text for \"{text}\", found nothing");
    }

    private string ValueOf(Row row, string column)
    {
        if (row.Cells.GetValueOrDefault(column).Text is { Length: > 0 } text)
            return text;
        return byName.GetValueOrDefault(column)?.Default switch
        {
            null or TableColumn.RowNumber => "",
            ['$', .. var other] => ValueOf(row, other),
            var standard => standard,
        };
    }

    private RowContext ContextOf(Row row, PartList parts) => new(parts, column => ValueOf(row, column))
    {
        States = () =>
        {
            try
            {
                return parts.PickStates(string.Join(' ', Columns.Where(column => column.Kind.Name == "parts").Select(column => ValueOf(row, column.Name))));
            }
            catch (FormatException)
            {
                throw new StatesUnknownException();
            }
        },
    };

    private sealed class StatesUnknownException : Exception;
}
