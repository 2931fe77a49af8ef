using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>What people also call structures, groups and views, and the groups that only people speak of.</summary>
public sealed class OtherNames
{
    /// <summary>Parts the names of a list, also for whoever searches them.</summary>
    public const char Separator = ';';

    private const string Source = "relations/other_names.csv";

    private readonly IReadOnlyList<TableRow> rows = [];
    private readonly ILookup<string, TableRow> byEnglish;
    private readonly HashSet<string> known = [];

    /// <summary>Without the file there are none.</summary>
    public OtherNames(string content)
    {
        if (File.Exists(FileIn(content))) rows = Table.Open("content/" + Source, FileIn(content)).Rows;
        byEnglish = rows.ToLookup(row => row["name@en"]);
    }

    public static string FileIn(string content) => Path.Combine(content, Source);

    /// <summary>The groups that no table has, with all parts that belong to each.</summary>
    public IEnumerable<(Naming Name, List<PartEntry> Members)> Groups(PartList parts) =>
        from row in rows
        where row["parts"].Length > 0
        select (Naming.In(row, "name"), row.Read("parts", parts.PickStates).Select(picked => picked.Part).ToList());

    /// <summary>The same as rows of the table of groups, for the panel that tells about them. They have no place in the layer tree.</summary>
    public void AddTo(Table groups)
    {
        foreach (var row in rows.Where(row => row["parts"].Length > 0))
        {
            groups.Add(new Dictionary<string, string>
            {
                ["name"] = row["name@en"],
                ["ch_name"] = row["name"],
                ["en_name"] = row["name@en"],
                ["description"] = row["description"],
                ["description@en"] = row["description@en"],
                ["load_model_list"] = row["parts"],
                ["seen"] = row["seen"],
                ["place"] = row["place"],
            });
        }
    }

    public Naming Of(Naming name)
    {
        known.Add(name.English);
        return new(Joined("others"), Joined("others" + TableColumn.English));

        string Joined(string column) => string.Join(Separator, byEnglish[name.English].Select(row => row[column]).Where(text => text.Length > 0));
    }

    /// <summary>Tells which rows nobody has asked for, once all names have been looked up.</summary>
    public IEnumerable<string> Faults() => rows.Where(row => !known.Contains(row["name@en"]))
        .Select(row => row.Fault("name@en", $"expected the English name of a structure, group or view, found \"{row["name@en"]}\""));
}
