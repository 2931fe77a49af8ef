namespace Osmer.Content.Body;

/// <summary>The table that gives each described part its names and its place in sets, groups, systems and regions.</summary>
public sealed class PartNames
{
    private const string File = "names.csv";
    private const string GroupFile = "groups.csv";
    private const int Columns = 9;

    private readonly Dictionary<string, (string[] Cells, int Line)> rows = [];

    /// <summary>All groups, made out for both sides.</summary>
    public List<PartGroup> Groups { get; } = [];

    public static PartNames Read(string folder)
    {
        var names = new PartNames();
        foreach ((string[] cells, int line) in Rows(Path.Combine(folder, File), Columns))
            if (!names.rows.TryAdd(cells[0], (cells, line)))
                throw new InvalidDataException($"{File} line {line}: '{cells[0]}' has a row already");
        foreach ((string[] cells, _) in Rows(Path.Combine(folder, GroupFile), 3))
            foreach (char side in cells[0].Contains('*') ? "LR" : "L")
                names.Groups.Add(new PartGroup(Sided(cells[0], side), cells[1], cells[2]));
        return names;
    }

    /// <summary>Every part needs a row and every row a part, and no two parts may end up with one name.</summary>
    public void Check(IReadOnlyList<Part> parts)
    {
        var known = new HashSet<string>();
        foreach (Part part in parts)
        {
            PartNaming naming = Of(part, 'L');
            if (!known.Add(naming.Name))
                throw new InvalidDataException($"{File} line {rows[part.Name].Line}: the name '{naming.Name}' is used twice");
            if (part.Sides != rows[part.Name].Cells[1].Contains('*'))
                throw new InvalidDataException($"{File} line {rows[part.Name].Line}: a part with two sides has a * in its name, others have none: '{rows[part.Name].Cells[1]}'");
            if (naming.Group != null && !Groups.Exists(group => group.Name == naming.Group))
                throw new InvalidDataException($"{File} line {rows[part.Name].Line}: {GroupFile} has no group '{naming.Group}'");
        }
        foreach ((string part, (_, int line)) in rows)
            if (!parts.Any(other => other.Name == part))
                throw new InvalidDataException($"{File} line {line}: no part is called '{part}'");
    }

    public PartNaming Of(Part part, char side)
    {
        if (!rows.TryGetValue(part.Name, out var row))
            throw new InvalidDataException($"{File} has no row for the part '{part.Name}'");
        string[] cells = row.Cells;
        string set = cells[2], region = BodyRegion.Of(cells[5], side == 'R')
            ?? throw new InvalidDataException($"{File} line {row.Line}: unknown region '{cells[5]}'");
        int layer = int.TryParse(cells[4], out int number) ? number : throw new InvalidDataException($"{File} line {row.Line}: the layer '{cells[4]}' is no number");
        return new PartNaming(Sided(cells[1], side), set, cells[8] is "" ? null : Sided(cells[8], side), cells[3], layer, region, cells[6], cells[7]);
    }

    private static string Sided(string name, char side) => name.Replace('*', side);

    private static IEnumerable<(string[] Cells, int Line)> Rows(string path, int columns)
    {
        int line = 0;
        foreach (string text in System.IO.File.ReadLines(path))
        {
            line++;
            if (line == 1 || text.Length == 0)
                continue;
            string[] cells = text.Split(',');
            yield return cells.Length == columns ? (cells, line) : throw new InvalidDataException($"{Path.GetFileName(path)} line {line}: {columns} cells expected, {cells.Length} found");
        }
    }
}
