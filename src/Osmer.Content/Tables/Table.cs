using System.Text;
using Osmer.Content.Parts;
using Osmer.Engine;

namespace Osmer.Content.Tables;

/// <summary>A table of the content: columns and rows as the authors wrote them, to which generated rows are added; hands out finished values in one language.</summary>
public sealed class Table
{
    /// <summary>The database takes no more.</summary>
    private const int MostColumns = 2000;

    private const char ByteOrderMark = '\uFEFF';

    private static readonly UTF8Encoding Strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly string file;
    private readonly List<TableRow> rows = [];
    private readonly Dictionary<string, TableColumn> byName;
    private readonly List<CsvCell> header;
    private readonly List<TableRow> finishedRows = [];

    private Table(string name, string file, List<CsvCell> header, List<TableColumn> columns)
    {
        this.header = header;
        Name = name;
        this.file = file;
        Columns = columns;
        byName = columns.ToDictionary(column => column.Name);
    }

    public string Name { get; }

    public IReadOnlyList<TableColumn> Columns { get; }

    /// <summary>The columns as the database knows them: English texts take the place of Chinese ones in the English file.</summary>
    public IEnumerable<TableColumn> Stored => Columns.Where(column => !column.IsEnglish && column.Kind.SqlType.Length > 0);

    /// <param name="file">The file as messages name it.</param>
    /// <param name="path">Where it lies.</param>
    public static Table Open(string file, string path)
    {
        var bytes = OrdinaryFile.ReadAllBytes(path);
        try
        {
            return Read(file, Strict.GetString(bytes).TrimStart(ByteOrderMark));
        }
        catch (DecoderFallbackException error)
        {
            var line = 1 + bytes.AsSpan(0, error.Index).Count((byte)'\n');
            throw new ContentException($"{file}:{line}:1: expected text in UTF-8, found another encoding, such as GB18030; save the file as UTF-8");
        }
    }

    public static Table Read(string file, string text)
    {
        var records = Records(file, text);
        if (records.Count == 0) throw new ContentException($"{file}:1:1: expected a line that names the columns");
        // Spreadsheets make all lines as long as the longest, which may be a comment.
        records[0] = [.. records[0].Take(LengthOf(records[0]))];
        var faults = new List<string>();
        var table = new Table(Path.GetFileNameWithoutExtension(file), file, records[0], Header(file, records[0], faults));
        foreach (var record in records.Skip(1))
        {
            if (LengthOf(record) > table.Columns.Count)
            {
                faults.Add($"{file}:{record[0].Line}:{record[table.Columns.Count].Character}: "
                    + $"expected {table.Columns.Count} values, found {LengthOf(record)}; a value that holds a comma needs quotes");
            }
            else
            {
                table.rows.Add(new TableRow(file, table.byName, record.Zip(table.Columns).ToDictionary(pair => pair.Second.Name, pair => pair.First), record[0].Line));
            }
        }
        return faults.Count == 0 ? table : throw new ContentException(faults);
    }

    /// <summary>Without the empty cells at the end.</summary>
    private static int LengthOf(List<CsvCell> record) => record.FindLastIndex(cell => cell.Text.Length > 0) + 1;

    private static List<List<CsvCell>> Records(string file, string text)
    {
        try
        {
            return CsvText.Read(file, text);
        }
        catch (InvalidDataException error)
        {
            throw new ContentException(error.Message);
        }
    }

    private static List<TableColumn> Header(string file, List<CsvCell> record, List<string> faults)
    {
        if (record is [var only] && only.Text.IndexOfAny([';', '\t']) is var other and >= 0)
            throw new ContentException($"{file}:{only.Line}:{other + 1}: expected commas between the columns, found {(only.Text[other] == ';' ? "semicolons" : "tabs")}");
        if (record.Count > MostColumns) throw new ContentException($"{file}:{record[0].Line}:1: expected at most {MostColumns} columns, found {record.Count}");
        var columns = new List<TableColumn>();
        foreach (var cell in record)
        {
            try
            {
                var column = TableColumn.Read(cell.Text);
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

        foreach (var (cell, column) in record.Zip(columns))
        {
            if (LeadsBack(column, columns)) faults.Add($"{file}:{cell.Line}:{cell.Character}: {column.Name} takes its value in the end from itself");
            if (KnownColumns.Meant(Path.GetFileNameWithoutExtension(file), column.Name, columns) is { } meant)
                faults.Add($"{file}:{cell.Line}:{cell.Character}: expected the column {meant}, found \"{column.Name}\"");
        }

        return faults.Count == 0 ? columns : throw new ContentException(faults);
    }

    private static bool LeadsBack(TableColumn column, List<TableColumn> columns)
    {
        var source = column;
        for (var steps = 0; source?.Default is ['$', .. var other] && steps <= columns.Count; steps++) source = columns.Find(known => known.Name == other);
        return source?.Default is ['$', ..];
    }

    /// <summary>The rows as far as they are there now.</summary>
    public IReadOnlyList<TableRow> Rows => rows;

    /// <summary>The rows whose values <see cref="Finish(PartList, bool)"/> has handed out, in their order.</summary>
    public IReadOnlyList<TableRow> Finished => finishedRows;

    public string HeaderFault(TableColumn column, string message)
    {
        var cell = header[Columns.ToList().IndexOf(column)];
        return $"{file}:{cell.Line}:{cell.Character}: {column.Name}: {message}";
    }

    /// <summary>Tells each needed column that the first line lacks, once, whatever rows there are.</summary>
    public IEnumerable<string> MissingColumns(IEnumerable<string> needed) =>
        needed.Where(column => !byName.ContainsKey(column)).Select(column => $"{file}:{header[0].Line}:1: expected a column {column}, found none");

    /// <summary>Adds a row made by the builder. Its values are named by column; the table need not declare all of them.</summary>
    /// <param name="values">As an author would write them.</param>
    /// <param name="stored">Values that go into the database as they stand, for what no author can write.</param>
    public void Add(IReadOnlyDictionary<string, string> values, IReadOnlyDictionary<string, string>? stored = null) =>
        rows.Add(new TableRow(file, byName, values.Where(v => byName.ContainsKey(v.Key)).ToDictionary(v => v.Key, v => new CsvCell(v.Value, 0, 0)), 0) { Stored = stored });

    public void Remove(TableRow row) => rows.Remove(row);

    /// <summary>Wrong values of the columns that name no parts of the body.</summary>
    public IEnumerable<string> PlainFaults() => Faults(kind => kind.IsPlain, (kind, text) => kind.FaultOf(text));

    /// <summary>Names that no part of the body has, in the columns that pick parts.</summary>
    public IEnumerable<string> NameFaults(PartList named) => Faults(kind => kind.PicksParts, (kind, text) => kind.FaultOfNames(text, named));

    private IEnumerable<string> Faults(Func<ColumnKind, bool> isMeant, Func<ColumnKind, string, string?> faultOf) =>
        from row in rows
        from column in Columns
        where isMeant(column.Kind)
        let fault = faultOf(column.Kind, row[column.Name])
        where fault is not null
        select row.Fault(column.Name, fault);

    /// <summary>Checks all values and writes them out in full, in the order of <see cref="Stored"/>.</summary>
    public List<string[]> Finish(PartList parts, bool english)
    {
        var faults = new List<string>();
        var finished = new List<string[]>();
        finishedRows.Clear();
        var taken = Stored.Where(column => column.Unique).ToDictionary(column => column.Name, _ => new HashSet<string>());
        List<string> pickers = [.. Columns.Where(column => column.Kind.Name == "parts").Select(column => column.Name)];
        foreach (var row in rows)
        {
            var context = new RowContext(parts, string.Join(' ', pickers.Select(column => row[column])));
            if (context.IsAhead) continue;
            finishedRows.Add(row);
            finished.Add([.. Stored.Select(column => Finish(row, column, english, context, finished.Count + 1, taken.GetValueOrDefault(column.Name), faults))]);
        }
        return faults.Count == 0 ? finished : throw new ContentException(faults);
    }

    private string Finish(TableRow row, TableColumn column, bool english, RowContext context, int number, HashSet<string>? taken, List<string> faults)
    {
        var from = english && byName.ContainsKey(column.Name + TableColumn.English) ? column.Name + TableColumn.English : column.Name;
        try
        {
            if (row[from].Length == 0 && row[column.Name].Length > 0)
                throw new FormatException($"expected the English text for \"{row[column.Name]}\", found nothing");
            var value = row.Stored?.GetValueOrDefault(column.Name) ?? column.Kind.Complete(row[from], context);
            if (value.Length == 0 && column.Default == TableColumn.RowNumber) value = number.ToString();
            return taken?.Add(value) != false ? value : throw new FormatException($"expected a value that no other row has, found \"{value}\" again");
        }
        catch (RowContext.StatesUnknownException)
        {
            return "";
        }
        catch (FormatException e)
        {
            faults.Add(row.Fault(from, e.Message));
            return "";
        }
    }
}
