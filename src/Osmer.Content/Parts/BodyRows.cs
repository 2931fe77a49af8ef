/*
 * Fills the tables of parts, groups, sets, menus and the layer tree from the list of the built
 * body. AddTo is the way in: the private constructor indexes the tables, gives parts their menu
 * numbers and notes which layer group each lies in, and then the steps run in a fixed order. They
 * share layerGroups, which AddLayerGroups extends and both ListLayerGroups and AddParts read, so
 * it must run before them. Rows go straight into the tables that were handed in, and the list of
 * parts is returned.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Adds the rows that follow from the body itself, so that parts and tables can't drift apart.</summary>
public sealed class BodyRows
{
    private readonly Dictionary<string, Table> tables;
    private readonly PartList parts;
    /// <summary>
    /// From the name of a part to the name of the innermost layer group that holds it; a part in no
    /// group has no entry.
    /// </summary>
    private readonly Dictionary<string, string> layerGroups = [];
    /// <summary>
    /// Parts of these groups name no parent in veva_submodel, though the groups still list them in
    /// veva_submode_parent.
    /// </summary>
    private readonly HashSet<string> looseGroups;

    private BodyRows(IEnumerable<Table> tables, BodyCatalogue body)
    {
        this.tables = tables.ToDictionary(table => table.Name);
        looseGroups = [.. body.Groups.Where(group => group.Loose).Select(group => group.Name)];
        // An rm_id that is no number becomes 0, as does a system without a menu. Parts with menu 0
        // are left out of the menu layers and the checklist.
        var menus = Named("veva_right_menu").Rows.ToDictionary(row => row["rm_name"], row => int.TryParse(row["rm_id"], out var id) ? id : 0);
        parts = new PartList(
            [.. body.Parts.Where(part => !IsWhole(part)).Select(part => part with { Menu = menus.GetValueOrDefault(part.System) })],
            Named(Bundles.Table).Rows.Select(row => row["ref_name"]).Concat([Acupuncture.Chart.Set, Acupuncture.Ear.PointSet]),
            looseGroups);
        // Groups stand before those inside them, so the innermost one stays.
        foreach (var group in Named("res_model_parent").Rows)
        {
            foreach ((var part, _) in group.Read("load_model_list", parts.PickStates)) layerGroups[part.Name] = group["name"];
        }
    }

    /// <summary>Parts that belong together, such as the heads of a muscle, are a group of their own in the layer tree.</summary>
    private void AddLayerGroups(IEnumerable<PartGroup> groups, GroupTexts texts)
    {
        // One that the table has a row for is divided there.
        foreach (var group in groups.ExceptBy([.. Named("res_model_parent").Rows.Select(row => row["name"])], group => group.Name))
        {
            List<PartEntry> members = [.. parts.All.Where(part => part.Group == group.Name)];
            if (members.Count == 0) continue;
            var (chinese, english) = texts.Of(group.Name, members);
            // The new group takes the place of its members in the tree: its parent is the group
            // that held the first member until now. If that was Arm, the row says Arm, and only
            // then does the loop below move the members into the new group. The other way round,
            // the group would be its own parent.
            Named("res_model_parent").Add(new Dictionary<string, string>
            {
                ["name"] = group.Name,
                ["ch_name"] = group.Chinese,
                ["en_name"] = group.English,
                ["description"] = chinese,
                ["description@en"] = english,
                ["parent_name"] = layerGroups.GetValueOrDefault(members[0].Name, ""),
                ["load_model_list"] = Joined(members, part => part.Name, " "),
            });
            foreach (var part in members) layerGroups[part.Name] = group.Name;
        }
    }

    /// <summary>A group lists just what ended up in it or below it, so that the tree and the chain of levels select the same.</summary>
    private void ListLayerGroups()
    {
        var groups = Named("res_model_parent").Rows;
        var members = parts.All.Where(part => layerGroups.ContainsKey(part.Name)).ToLookup(part => layerGroups[part.Name]);
        // Rows of the same name share one list, which starts with the parts directly in the group
        // and grows as groups inside hand theirs up.
        var held = groups.DistinctBy(group => group["name"]).ToDictionary(group => group["name"], group => members[group["name"]].ToList());
        // Runs from the last row to the first because a group stands below the one around it, so
        // its list is complete before it is passed on. With rows Body, Arm and Biceps, the parts
        // of Biceps go to Arm and then, with those of Arm, to Body.
        foreach (var group in groups.Reverse())
        {
            group["load_model_list"] = Joined(held[group["name"]], part => part.Name, " ");
            held.GetValueOrDefault(group["parent_name"])?.AddRange(held[group["name"]]);
        }
    }

    /// <summary>Gives back the parts as the other tables see them.</summary>
    public static PartList AddTo(IReadOnlyList<Table> tables, BodyCatalogue body, IReadOnlyList<Table> texts)
    {
        var rows = new BodyRows(tables, body);
        var structures = new StructureTexts([.. texts.Where(file => file.Name != GroupTexts.Table)], tables, rows.parts);
        // Comes first so that a missing muscle text stops the work before the steps below add
        // their rows.
        rows.CheckMuscles(structures);
        var groups = new GroupTexts(texts.FirstOrDefault(file => file.Name == GroupTexts.Table), structures);
        rows.AddLayerGroups(body.Groups, groups);
        rows.ListLayerGroups();
        rows.AddParts(structures);
        rows.AddGroups(body.Groups);
        // Wholes come from the catalogue itself, as the constructor kept them out of the list of
        // parts.
        rows.AddWholes(body.Parts.Where(IsWhole), groups);
        rows.AddMenuLayers();
        rows.AddChecklist();
        return rows.parts;
    }

    private Table Named(string name) =>
        tables.GetValueOrDefault(name)
            ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the parts of the body need it");

    private void AddParts(StructureTexts texts)
    {
        foreach (var part in parts.All)
        {
            var (chinese, english) = texts.IntroductionOf(part.Name);
            Named("veva_submodel").Add(new Dictionary<string, string>
            {
                ["sm_name"] = part.Name,
                ["sm_ch_name"] = part.Chinese,
                ["sm_en_name"] = part.English,
                ["sm_description"] = chinese,
                ["sm_description@en"] = english,
                ["right_menu_name"] = part.System,
                ["rm_id"] = part.Menu > 0 ? part.Menu.ToString() : "",
                ["layer"] = part.Layer.ToString(),
                ["partion_name"] = part.Region,
                ["position"] = Text(part.Position),
                ["parent"] = looseGroups.Contains(part.Group) ? "" : part.Group,
                ["layer_parent_name"] = layerGroups.GetValueOrDefault(part.Name, ""),
                ["label"] = part.Marks,
            });
        }
        // Aids are listed in their sets but get no row in veva_submodel here.
        foreach (var part in parts.All.Concat(parts.Aids)) AddToSet(part);
    }

    /// <summary>Whoever adds a muscle learns here that it still wants its text.</summary>
    private void CheckMuscles(StructureTexts texts)
    {
        // Only the nerve is looked for, and only in the Chinese text. Parts with the same English
        // name give one message between them.
        var untold = parts.All.Where(part => part is { System: "肌肉", Tissue: "muscle" } && !TellsNerve(texts.IntroductionOf(part.Name).Chinese))
            .DistinctBy(part => part.English)
            .ToList();
        if (untold.Count > 0) throw new ContentException([.. untold.Select(Fault)]);

        static string Fault(PartEntry part) => $"content/texts: expected a text on {part.English} ({part.Name}) "
            + "that tells its origin, insertion, action and nerve (\"受…支配\"), as those in small_muscles.csv do";

        static bool TellsNerve(string text) => text.Contains("支配") || text.Contains("]神经[");
    }

    private void AddToSet(PartEntry part)
    {
        Named("veva_blueform").Add(new Dictionary<string, string> { ["blueform_name"] = part.Set, ["model_name"] = part.Name });
        tables.GetValueOrDefault("fbx_tool_models")?.Add(new Dictionary<string, string> { ["fbx_name"] = part.Set, ["model_name"] = part.Name });
    }

    /// <summary>The small figure has a skin of its own, which is no part of the body.</summary>
    private void AddChecklist()
    {
        foreach (var part in parts.All.Where(part => part is { Menu: > 0, Set: not "XIAOREN" }))
        {
            tables.GetValueOrDefault("check_submodel")
                ?.Add(new Dictionary<string, string> { ["sm_name"] = part.Name, ["sm_ch_name"] = part.Chinese, ["right_menu_name"] = part.System });
        }
    }

    internal static bool IsWhole(PartEntry part) => part.Set.StartsWith(WholeModels.SetPrefix, StringComparison.Ordinal);

    /// <summary>A tap on a cut whole finds its name, but no view, menu or tree can pick it.</summary>
    private void AddWholes(IEnumerable<PartEntry> wholes, GroupTexts texts)
    {
        foreach (var whole in wholes)
        {
            // Needs at least one part whose group has the name of the whole: the menu number is
            // taken from the first, since the constructor numbered the parts and not the wholes.
            List<PartEntry> members = [.. parts.All.Where(part => part.Group == whole.Name)];
            var (chinese, english) = texts.Of(whole.Name, members);
            Named("veva_submodel").Add(new Dictionary<string, string>
            {
                ["sm_name"] = whole.Name,
                ["sm_ch_name"] = whole.Chinese,
                ["sm_en_name"] = whole.English,
                ["sm_description"] = chinese,
                ["sm_description@en"] = english,
                ["right_menu_name"] = whole.System,
                ["rm_id"] = members[0].Menu.ToString(),
                ["partion_name"] = whole.Region,
                ["position"] = Text(whole.Position),
            });
            AddToSet(whole);
        }
    }

    private void AddGroups(IEnumerable<PartGroup> groups)
    {
        foreach (var group in groups)
        {
            Named("veva_submode_parent").Add(new Dictionary<string, string>
            {
                ["parent"] = group.Name,
                ["parent_ch_name"] = group.Chinese,
                ["parent_ch_name@en"] = group.English,
                ["model_list"] = Joined(parts.All.Where(part => part.Group == group.Name), part => part.Name, " "),
            });
        }
    }

    /// <summary>The menu of a system steps through its parts from the deepest layer outwards.</summary>
    private void AddMenuLayers()
    {
        // BodyCatalogue has turned the layers round: of three, the third from the skin became 1
        // and the first became 3, so rising order begins deepest. Systems that share a menu number
        // and layer get rows of their own, in ordinal order whatever the culture.
        foreach (var layer in parts.All.Where(part => part.Menu > 0).GroupBy(part => (part.Menu, part.Layer, part.System))
            .OrderBy(layer => layer.Key.Menu).ThenBy(layer => layer.Key.Layer).ThenBy(layer => layer.Key.System, StringComparer.Ordinal))
        {
            Named("veva_RightMenuData").Add(new Dictionary<string, string>
            {
                ["rm_id"] = layer.Key.Menu.ToString(),
                ["rm_name"] = layer.Key.System,
                ["layer_no"] = layer.Key.Layer.ToString(),
                ["model_list"] = Joined(layer, part => part.Name, " "),
                ["blueform_list"] = Joined(layer, part => part.Set, ","),
            });
        }
    }

    /// <summary>
    /// Repeats are dropped after the text is chosen, so ten parts from one set name that set once.
    /// </summary>
    private static string Joined(IEnumerable<PartEntry> parts, Func<PartEntry, string> text, string by) => string.Join(by, parts.Select(text).Distinct());

    /// <summary>
    /// The invariant culture keeps the decimal point a point, since commas part the coordinates:
    /// (0.5, 1, 0.12346) becomes "(0.5,1,0.1235)".
    /// </summary>
    private static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"({v.X:0.####},{v.Y:0.####},{v.Z:0.####})");
}
