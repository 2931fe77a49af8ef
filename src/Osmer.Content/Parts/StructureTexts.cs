using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>
/// The texts that people write about structures; both sides of the body share them.
/// Short ones join the introduction under their headings, and a long one is a tab of the information panel.
/// </summary>
public sealed class StructureTexts
{
    /// <summary>The tab whose text stands with the part itself.</summary>
    private const string Introduction = "190";

    /// <summary>Contents that authors number themselves stay below.</summary>
    private const int FirstNumber = 100_000;

    /// <summary>The most Chinese letters of a short text: what fills the phone's sheet once.</summary>
    private const int ShortText = 120;

    private readonly Dictionary<string, TableRow> introductions = [];
    private readonly Dictionary<string, List<(TableRow Tab, TableRow Text)>> paragraphs = [];

    /// <summary>Adds the contents and their relations to parts to the tables.</summary>
    public StructureTexts(IReadOnlyList<Table> texts, IReadOnlyList<Table> tables, PartList parts)
    {
        if (texts.Count == 0) return;
        Table web = Named("res_web"), relations = Named("res_relation");
        var tabs = Named("res_classify").Rows.ToDictionary(tab => tab["res_fy_name"]);
        var contents = new Dictionary<string, List<int>>();
        // They have no introduction for short texts to join.
        HashSet<string> triggerPoints = [.. tables.Where(table => table.Name == Areas.TriggerPoints.Table).SelectMany(table => table.Rows).Select(row => row["trigger_no"])];
        var number = FirstNumber;
        IReadOnlyList<PartEntry> about = [];
        foreach (var row in texts.SelectMany(file => file.Rows))
        {
            if (row["part"].Length > 0) about = triggerPoints.Contains(row["part"]) ? [new() { Name = row["part"], Set = "" }] : row.Read("part", parts.Pick);
            var tab = row.Read("tab", name => tabs.GetValueOrDefault(name) ?? throw new FormatException($"expected a tab from res_classify.csv, found \"{name}\""));
            if (tab["res_fy_id"] == Introduction)
            {
                foreach (var part in about) introductions[part.Name] = row;
            }
            else if (row["text"].Length <= ShortText && !about.Any(part => triggerPoints.Contains(part.Name)))
            {
                foreach (var part in about) ListOf(paragraphs, part).Add((tab, row));
            }
            else
            {
                web.Add(new Dictionary<string, string>
                {
                    ["rw_id"] = $"{++number}",
                    ["res_fy_id"] = tab["res_fy_id"],
                    ["type"] = "text",
                    ["content"] = row["text"],
                    ["content@en"] = row["text@en"],
                });
                foreach (var part in about) ListOf(contents, part).Add(number);
            }
        }
        foreach (var (part, numbers) in contents)
            relations.Add(new Dictionary<string, string> { ["sm_name"] = part, ["rw_ids"] = string.Join(',', numbers) });

        Table Named(string name) => tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the texts of structures need it");
    }

    public (string Chinese, string English) IntroductionOf(string part) => (Join(part, ""), Join(part, "@en"));

    private static List<T> ListOf<T>(Dictionary<string, List<T>> lists, PartEntry part) =>
        lists.TryGetValue(part.Name, out var list) ? list : lists[part.Name] = [];

    private string Join(string part, string language)
    {
        var headed = paragraphs.GetValueOrDefault(part, []).DistinctBy(paragraph => paragraph.Tab)
            .Where(paragraph => paragraph.Text["text" + language].Length > 0)
            .Select(paragraph => $"[muted]{paragraph.Tab["res_fy_name" + language]}[-]\u3000{paragraph.Text["text" + language]}");
        return string.Join('\n', introductions.TryGetValue(part, out var row) ? headed.Prepend(row["text" + language]) : headed);
    }
}
