using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>
/// The table that gives each described part its names and its place in sets, groups, systems and regions.
/// A part with several rows goes into several sets, each time under another name.
/// </summary>
public sealed class PartNames
{
    private const string Table = "names.csv";
    private const string GroupTable = "groups.csv";

    private sealed record Row(int Line, string Part, string Name, string Set, string System, int Layer, string Region, string Chinese, string English, string Group, Presence Only, string Marks)
    {
        public bool Sides => Name.AsSpan().ContainsAny('*', '|');

        public PartNaming On(char side) => new(
            Sided(Name, side), Set, Group is "" ? null : Sided(Group, side), System, Layer, BodyRegion.Of(Region, side == 'R')!, Chinese, English, Only) { Marks = Marks };

        public string Fault(string what) => $"{Table} line {Line}: {what}";
    }

    private readonly ILookup<string, Row> rows;

    private PartNames(IEnumerable<Row> rows, List<PartGroup> groups) => (this.rows, Groups) = (rows.ToLookup(row => row.Part), groups);

    /// <summary>All groups, made out for both sides.</summary>
    public List<PartGroup> Groups { get; }

    /// <summary>Each part of the description with its first name, on the left side.</summary>
    public IEnumerable<(string Part, PartNaming Naming)> FirstNames => rows.Select(part => (part.Key, part.First().On('L')));

    /// <summary>All parts with each of their names, on both sides.</summary>
    public IEnumerable<PartNaming> Everywhere => from part in rows from row in part from side in row.Sides ? "LR" : "L" select row.On(side);

    /// <exception cref="InvalidDataException">Tells each wrong row in a line of its own.</exception>
    public static PartNames Read(string folder)
    {
        var faults = new List<string>();
        List<PartGroup> groups = [.. from row in Cells(folder, GroupTable, 3, 4, faults)
                                     from side in row.Cells[0].Contains('*') ? "LR" : "L"
                                     select new PartGroup(Sided(row.Cells[0], side), row.Cells[1], row.Cells[2], row.Cells is [_, _, _, "loose"])];
        List<Row> rows = [.. Cells(folder, Table, 9, 11, faults).Select(row => Read(row.Line, row.Cells, faults))];
        var byName = new Dictionary<string, Row>();
        foreach (var row in rows)
        {
            if (!byName.TryAdd(row.Name, row)) faults.Add(row.Fault($"the name '{row.Name}' is that of line {byName[row.Name].Line} already"));
            if (row.Group.Length > 0 && !groups.Exists(group => group.Name == Sided(row.Group, 'L'))) faults.Add(row.Fault($"{GroupTable} has no group '{row.Group}'"));
        }

        return faults.Count == 0 ? new PartNames(rows, groups) : throw new InvalidDataException(string.Join('\n', faults));
    }

    /// <summary>Every part needs a row and every row a part.</summary>
    /// <exception cref="InvalidDataException">Tells each that lacks the other in a line of its own.</exception>
    public PartNames Checked(IReadOnlyList<Part> parts)
    {
        var bySides = parts.ToDictionary(part => part.Name, part => part.Sides);
        List<string> faults =
        [
            .. from part in parts where !rows.Contains(part.Name) select Missing(part),
            .. from row in rows.SelectMany(own => own)
               where !bySides.TryGetValue(row.Part, out var sides) || sides != row.Sides
               select row.Fault(bySides.ContainsKey(row.Part) ? $"a part with two sides has a * in its name, others have none: '{row.Name}'" : $"no part is called '{row.Part}'"),
        ];
        return faults.Count == 0 ? this : throw new InvalidDataException(string.Join('\n', faults));
    }

    /// <summary>The name as its author writes it, such as GuGu_*, of a part that is shown under these names.</summary>
    public string? WrittenFor(string chinese, string english, Func<string, bool> isMeant) =>
        rows.SelectMany(part => part).FirstOrDefault(row => row.Chinese == chinese && row.English == english && isMeant(row.On('L').Name))?.Name;

    /// <summary>What a part is called on one side of the body, once for each of its sets.</summary>
    public List<PartNaming> All(Part part, char side) => rows.Contains(part.Name)
        ? [.. rows[part.Name].Select(row => row.On(side))]
        : throw new InvalidDataException(Missing(part));

    /// <summary>What the woman's own part is called that takes the place of another one; null for those that she shares.</summary>
    public string? HersFor(Part part, char side) => rows["female_" + part.Name].FirstOrDefault()?.On(side).Name;

    private static string Missing(Part part) => $"{Table} has no row for the part '{part.Name}'";

    private static Row Read(int line, string[] cells, List<string> faults)
    {
        var only = Presence.Always;
        var isKnown = cells.Length < 10 || cells[9].Length == 0 || Enum.TryParse(cells[9], true, out only);
        var row = new Row(line, cells[0], cells[1], cells[2], cells[3], int.TryParse(cells[4], out var layer) ? layer : 0, cells[5], cells[6], cells[7], cells[8], only, cells.Length < 11 ? "" : cells[10]);
        if (!isKnown) faults.Add(row.Fault($"expected male, female or asked, found '{cells[9]}'"));
        foreach (var mark in row.Marks.Split(' ', StringSplitOptions.RemoveEmptyEntries).Except(PartMark.All)) faults.Add(row.Fault($"expected {string.Join(", ", PartMark.All)}, found '{mark}'"));
        if (row.Layer == 0) faults.Add(row.Fault($"the layer '{cells[4]}' is no number from 1"));
        if (BodyRegion.Of(row.Region, false) is null) faults.Add(row.Fault($"unknown region '{row.Region}'"));
        return row;
    }

    /// <summary>A * stands for the side; names that differ in more are given as left|right.</summary>
    private static string Sided(string name, char side) => name.Split('|') is [var left, var right] ? side == 'L' ? left : right : name.Replace('*', side);

    private static IEnumerable<(int Line, string[] Cells)> Cells(string folder, string table, int columns, int most, List<string> faults)
    {
        foreach (var record in CsvText.Read(table, OrdinaryFile.ReadAllText(Path.Combine(folder, table))).Skip(1))
        {
            if (record.Count >= columns && record.Count <= most) yield return (record[0].Line, [.. record.Select(cell => cell.Text)]);
            else faults.Add($"{table} line {record[0].Line}: {columns} cells expected, {record.Count} found");
        }
    }
}
