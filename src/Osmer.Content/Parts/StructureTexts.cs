using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>
/// The texts that people write about structures; both sides of the body share them. Where several rows speak of a part, the one that names it most closely counts.
/// Short texts join the introduction under their headings, and a long one is a tab of the information panel.
/// </summary>
public sealed class StructureTexts
{
    /// <summary>Contents that authors number themselves stay below.</summary>
    private const int FirstNumber = 100_000;

    /// <summary>The most Chinese letters of a short text: what fills the phone's sheet once.</summary>
    private const int ShortText = 120;

    private readonly Dictionary<string, List<StructureText>> introductions = [];
    private readonly Dictionary<string, List<StructureText>> headings = [];

    /// <summary>Adds the contents and their relations to parts to the tables.</summary>
    public StructureTexts(IReadOnlyList<Table> texts, IReadOnlyList<Table> tables, PartList parts)
    {
        if (texts.Count == 0) return;
        Table web = Named("res_web"), relations = Named("res_relation");
        var numbers = new Dictionary<TableRow, int>();
        // They have no introduction for short texts to join.
        HashSet<string> triggerPoints = [.. tables.Where(table => table.Name == Areas.TriggerPoints.Table).SelectMany(table => table.Rows).Select(row => row["trigger_no"])];
        foreach (var (part, written) in Read(texts, Named("res_classify"), parts, triggerPoints))
        {
            var own = StructureText.Closest(part, written).ToLookup(text => !text.IsIntroduction && (text.Row["text"].Length > ShortText || triggerPoints.Contains(part)));
            introductions[part] = [.. own[false].OrderByDescending(text => text.IsIntroduction)];
            if (own[true].Any()) relations.Add(new Dictionary<string, string> { ["sm_name"] = part, ["rw_ids"] = string.Join(',', own[true].Select(NumberOf)) });
        }

        int NumberOf(StructureText text)
        {
            if (numbers.TryGetValue(text.Row, out var known)) return known;
            var number = FirstNumber + numbers.Count + 1;
            web.Add(new Dictionary<string, string>
            {
                ["rw_id"] = $"{number}",
                ["res_fy_id"] = text.Tab["res_fy_id"],
                ["type"] = "text",
                ["content"] = text.Row["text"],
                ["content@en"] = text.Row["text@en"],
            });
            return numbers[text.Row] = number;
        }

        Table Named(string name) =>
            tables.FirstOrDefault(table => table.Name == name)
                ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the texts of structures need it");
    }

    public (string Chinese, string English) IntroductionOf(string part) => Join(introductions.GetValueOrDefault(part, []));

    /// <summary>What is written about a whole, such as a muscle with several heads, under its own name.</summary>
    public (string Chinese, string English) HeadingsOf(string group) => Join(headings.GetValueOrDefault(group, []));

    /// <summary>All that is written about each part or trigger point, in the order of the files.</summary>
    private Dictionary<string, List<StructureText>> Read(IReadOnlyList<Table> texts, Table classes, PartList parts, HashSet<string> triggerPoints)
    {
        var tabs = classes.Rows.ToDictionary(tab => tab["res_fy_name"]);
        var written = new Dictionary<string, List<StructureText>>();
        var name = "";
        IReadOnlyList<PartEntry> about = [];
        foreach (var row in texts.SelectMany(file => file.Rows))
        {
            if (row["part"].Length > 0)
                (name, about) = (row["part"], triggerPoints.Contains(row["part"]) ? [new() { Name = row["part"], Set = "" }] : row.Read("part", parts.Pick));
            var tab = row.Read("tab", title => tabs.GetValueOrDefault(title) ?? throw new FormatException($"expected a tab from res_classify.csv, found \"{title}\""));
            foreach (var part in about) ListOf(written, part.Name).Add(new(tab, row, PartList.ClosenessOf(name, part)));
            if (new StructureText(tab, row, default) is { IsIntroduction: false } heading) ListOf(headings, name).Add(heading);
        }
        return written;
    }

    private static List<StructureText> ListOf(Dictionary<string, List<StructureText>> lists, string name) => lists.TryGetValue(name, out var list) ? list : lists[name] = [];

    private static (string Chinese, string English) Join(List<StructureText> texts) => (Join(texts, ""), Join(texts, "@en"));

    private static string Join(List<StructureText> texts, string language) => string.Join('\n', texts
        .Where(text => text.IsIntroduction || text.Row["text" + language].Length > 0)
        .Select(text => text.IsIntroduction ? text.Row["text" + language] : $"[muted]{text.Tab["res_fy_name" + language]}[-]\u3000{text.Row["text" + language]}"));
}
