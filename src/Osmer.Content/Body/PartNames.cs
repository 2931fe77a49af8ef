namespace Osmer.Content.Body;

/// <summary>The table that gives each described part its names and its place in sets, groups, systems and regions. A part with several rows goes into several sets, each time under another name.</summary>
public sealed class PartNames
{
    private const string Table = "names.csv";
    private const string GroupTable = "groups.csv";

    private sealed record Row(int Line, string Part, string Name, string Set, string System, int Layer, string Region, string Chinese, string English, string Group, Presence Only)
    {
        public bool Sides => Name.AsSpan().ContainsAny('*', '|');

        public PartNaming On(char side) => new(Sided(Name, side), Set, Group is "" ? null : Sided(Group, side), System, Layer, BodyRegion.Of(Region, side == 'R')!, Chinese, English, Only);

        public InvalidDataException Fault(string what) => new($"{Table} line {Line}: {what}");
    }

    private readonly ILookup<string, Row> rows;

    private PartNames(IEnumerable<Row> rows, List<PartGroup> groups) => (this.rows, Groups) = (rows.ToLookup(row => row.Part), groups);

    /// <summary>All groups, made out for both sides.</summary>
    public List<PartGroup> Groups { get; }

    /// <summary>Each part of the description with its first name, on the left side.</summary>
    public IEnumerable<(string Part, PartNaming Naming)> FirstNames => rows.Select(part => (part.Key, part.First().On('L')));

    public static PartNames Read(string folder)
    {
        var groups = from row in Cells(folder, GroupTable, 3, 4)
                     from side in row.Cells[0].Contains('*') ? "LR" : "L"
                     select new PartGroup(Sided(row.Cells[0], side), row.Cells[1], row.Cells[2], row.Cells is [_, _, _, "loose"]);
        return new PartNames([.. Cells(folder, Table, 9, 10).Select(row => Read(row.Line, row.Cells))], [.. groups]);
    }

    /// <summary>Every part needs a row and every row a part, and no two parts may end up with one name.</summary>
    public void Check(IReadOnlyList<Part> parts)
    {
        var known = new HashSet<string>();
        foreach (var part in parts)
        {
            All(part, 'L');
            foreach (var row in rows[part.Name])
            {
                if (!known.Add(row.Name)) throw row.Fault($"the name '{row.Name}' is used twice");
                if (part.Sides != row.Sides)
                    throw row.Fault($"a part with two sides has a * in its name, others have none: '{row.Name}'");
                if (row.On('L').Group is { } group && !Groups.Exists(other => other.Name == group))
                    throw row.Fault($"{GroupTable} has no group '{group}'");
            }
        }
        foreach (var left in rows)
        {
            if (!parts.Any(part => part.Name == left.Key)) throw left.First().Fault($"no part is called '{left.Key}'");
        }
    }

    /// <summary>What a part is called on one side of the body, once for each of its sets.</summary>
    public List<PartNaming> All(Part part, char side) => rows.Contains(part.Name)
        ? [.. rows[part.Name].Select(row => row.On(side))]
        : throw new InvalidDataException($"{Table} has no row for the part '{part.Name}'");

    private static Row Read(int line, string[] cells)
    {
        var only = Presence.Always;
        if (cells.Length > 9 && cells[9].Length > 0 && !Enum.TryParse(cells[9], true, out only))
            throw new InvalidDataException($"{Table} line {line}: expected male, female or asked, found '{cells[9]}'");
        var row = new Row(line, cells[0], cells[1], cells[2], cells[3], int.TryParse(cells[4], out var layer) ? layer : 0, cells[5], cells[6], cells[7], cells[8], only);
        return row.Layer == 0 ? throw row.Fault($"the layer '{cells[4]}' is no number from 1")
            : BodyRegion.Of(row.Region, false) == null ? throw row.Fault($"unknown region '{row.Region}'")
            : row;
    }

    /// <summary>A * stands for the side; names that differ in more are given as left|right.</summary>
    private static string Sided(string name, char side) => name.Split('|') is [var left, var right] ? side == 'L' ? left : right : name.Replace('*', side);

    private static IEnumerable<(int Line, string[] Cells)> Cells(string folder, string table, int columns, int most)
    {
        var line = 0;
        foreach (var text in File.ReadLines(Path.Combine(folder, table)))
        {
            line++;
            if (line == 1 || text.Length == 0) continue;
            var cells = text.Split(',');
            yield return cells.Length >= columns && cells.Length <= most ? (line, cells) : throw new InvalidDataException($"{table} line {line}: {columns} cells expected, {cells.Length} found");
        }
    }
}
