using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>The texts that people write about structures, a row for each tab of the information panel; both sides of the body share them.</summary>
public sealed class StructureTexts
{
    /// <summary>The tab whose text stands with the part itself.</summary>
    private const string Introduction = "190";

    /// <summary>Contents that authors number themselves stay below.</summary>
    private const int FirstNumber = 100_000;

    private readonly Dictionary<string, TableRow> introductions = [];

    /// <summary>Adds the contents and their relations to parts to the tables.</summary>
    public StructureTexts(IReadOnlyList<Table> texts, IReadOnlyList<Table> tables, PartList parts)
    {
        if (texts.Count == 0) return;
        Table web = Named("res_web"), relations = Named("res_relation");
        var tabs = Named("res_classify").Rows.ToDictionary(tab => tab["res_fy_name"], tab => tab["res_fy_id"]);
        var contents = new Dictionary<string, List<int>>();
        var number = FirstNumber;
        IReadOnlyList<PartEntry> about = [];
        foreach (var row in texts.SelectMany(file => file.Rows))
        {
            if (row["part"].Length > 0) about = row.Read("part", parts.Pick);
            var tab = row.Read("tab", name => tabs.GetValueOrDefault(name) ?? throw new FormatException($"expected a tab from res_classify.csv, found \"{name}\""));
            if (tab == Introduction)
            {
                foreach (var part in about) introductions[part.Name] = row;
                continue;
            }
            web.Add(new Dictionary<string, string> { ["rw_id"] = $"{++number}", ["res_fy_id"] = tab, ["type"] = "text", ["content"] = row["text"], ["content@en"] = row["text@en"] });
            foreach (var part in about)
                (contents.TryGetValue(part.Name, out var numbers) ? numbers : contents[part.Name] = []).Add(number);
        }
        foreach (var (part, numbers) in contents)
            relations.Add(new Dictionary<string, string> { ["sm_name"] = part, ["rw_ids"] = string.Join(',', numbers) });

        Table Named(string name) => tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the texts of structures need it");
    }

    public (string Chinese, string English) IntroductionOf(string part) =>
        introductions.TryGetValue(part, out var row) ? (row["text"], row["text@en"]) : ("", "");
}
