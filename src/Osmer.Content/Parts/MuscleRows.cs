/*
 * Turns each muscle of the list into rows of three tables. AddAll has AddSupply write one res_web
 * row for each entry of Tabs, then gives every head of the muscle a row of bones in
 * veva_submodel_relation and the numbers of those tabs in res_relation. The numbers come from one
 * counter that runs on over all muscles, so the order of muscles and of Tabs decides them. Named
 * stops the work with a ContentException if one of these tables is missing.
 */
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>Adds the rows that follow from the list of muscles: the bones that an isolated muscle brings along, and its tabs of the same supply.</summary>
public sealed class MuscleRows(IReadOnlyList<Table> tables, PartList parts, IReadOnlyList<PartGroup> groups, IReadOnlyList<Muscle> muscles)
{
    /// <summary>The texts of structures stay below.</summary>
    private const int FirstNumber = 200_000;

    /// <summary>
    /// The order here is the order of the tab numbers in res_relation.
    /// </summary>
    private static readonly Tab[] Tabs =
    [
        new("178", "gongxue", muscle => muscle.Artery, new("供血动脉", "Artery"), new("同一动脉还供应的大肌", "Other large muscles that it feeds")),
        new("179", "zhipei", muscle => muscle.Nerve, new("支配神经", "Nerve"), new("同一神经还支配", "It also supplies"), IsTold: true),
    ];

    private readonly ToldNerves told = new(tables.Named("veva_submodel").Rows);
    /// <summary>
    /// Raised before use, so the first tab gets 200001. A new instance starts again at the same
    /// number, so only one may fill a set of tables.
    /// </summary>
    private int number = FirstNumber;

    /// <summary>
    /// Call it once: a second call would add the same rows again under new numbers.
    /// </summary>
    public void AddAll()
    {
        foreach (var muscle in muscles)
        {
            // AddSupply adds a row as it runs, and the join runs it exactly once for each tab. The
            // first muscle gets "200001,200002", the second "200003,200004".
            var contents = string.Join(',', Tabs.Select(tab => AddSupply(muscle, tab)));
            // A bone that is a piece of a larger structure brings the whole structure, unless its
            // group is a loose one.
            var bones = Names(muscle.Origin.Concat(muscle.Insertion).SelectMany(parts.WholeOf), ' ');
            foreach (var head in muscle.Heads)
            {
                Named("veva_submodel_relation").Add(new Dictionary<string, string> { ["sm_name"] = head.Name, ["related_models"] = bones });
                // Joins earlier contents instead of replacing them: a head that already has "17"
                // ends with "17,200001,200002".
                Relations.Add(Named("res_relation"), head.Name, contents);
            }
        }
    }

    private static string Names(IEnumerable<PartEntry> some, char separator) => string.Join(separator, some.Select(part => part.Name).Distinct());

    /// <summary>From the side at which no other muscle hides the vessel or nerve.</summary>
    private static Vector3 Angles(IReadOnlyList<PartEntry> supply, List<PartEntry> others) =>
        supply.Count > 0 && others.Count > 0 && supply.Average(part => part.Position.Z) < others.Average(part => part.Position.Z) ? new(0, 180, 0) : Vector3.Zero;

    private Table Named(string name) =>
        tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the list of muscles needs it");

    /// <summary>
    /// Adds the tab for one supply and gives back its number. The same list of shown parts feeds
    /// the contents and the camera, so the camera is fitted to what the tab shows.
    /// </summary>
    private int AddSupply(Muscle muscle, Tab tab)
    {
        var supply = tab.Of(muscle);
        // Only muscles of the same side count, so a left muscle does not bring the right one that
        // shares its nerve.
        List<PartEntry> others = [.. muscles.Where(other => other != muscle && other.Side == muscle.Side && tab.Of(other).IsSharedWith(supply)).SelectMany(other => other.Heads)];
        // The union keeps a part once that both the list and the texts name.
        if (tab.IsTold) others = [.. others.Union(AlsoTold(muscle, supply))];
        List<PartEntry> shown = [.. muscle.Heads, .. supply.Parts, .. others];
        var lines = Describe(supply, others, tab).ToList();
        var name = Naming.Of(muscle.Heads, groups);
        Named("res_web").Add(new Dictionary<string, string>
        {
            ["rw_id"] = $"{++number}",
            ["res_fy_id"] = tab.Classification,
            ["type"] = tab.Type,
            ["title"] = $"[b]{name.Chinese}[/b]" + string.Concat(lines.Select(line => $"\n[muted]{line.Key.Chinese}[-]　{line.Value.Chinese}")),
            ["title@en"] = $"[b]{name.English}[/b]" + string.Concat(lines.Select(line => $"\n[muted]{line.Key.English}[-]  {line.Value.English}")),
            ["content"] = Names(shown, ','),
            ["content@en"] = Names(shown, ','),
            // Rows of these types keep their camera where others have their icon.
            ["icon_url"] = CameraText.Fit(shown, Angles(supply.Parts, others), 1),
        });
        return number;
    }

    /// <summary>Whatever else on this side tells in its text that the same nerve supplies it.</summary>
    private IEnumerable<PartEntry> AlsoTold(Muscle muscle, Supply supply)
    {
        // A named branch is looked for alone; the parts then show only its source, whose name
        // would also reach muscles of other branches.
        List<Naming> nerves = supply.Branch is { } branch ? [branch] : [.. supply.Parts.Select(part => new Naming(part.Chinese, part.English)).Distinct()];
        return parts.All.Where(part => part is { System: "肌肉", Tissue: "muscle", Only: Presence.Always } && PartList.SideOf(part) is var side && (side == muscle.Side || side == PartList.Middle)
            && !muscle.Heads.Contains(part) && nerves.Exists(nerve => told.Reaches(nerve, part)));
    }

    /// <summary>
    /// Gives one to three lines: the supply, where a named branch comes from if parts are shown for
    /// it, and the others that share it.
    /// </summary>
    private IEnumerable<(Naming Key, Naming Value)> Describe(Supply supply, List<PartEntry> others, Tab tab)
    {
        var shown = Naming.Of(supply.Parts, groups);
        yield return (tab.Heading, supply.Branch ?? shown);
        if (supply is { Branch: not null, Parts.Count: > 0 }) yield return (new("图中所示为其来源", "Shown is where it comes from"), shown);
        if (others.Count > 0) yield return (tab.OthersHeading, Naming.Of(others, groups));
    }

    /// <param name="IsTold">The muscles' own texts name all that share it.</param>
    private sealed record Tab(string Classification, string Type, Func<Muscle, Supply> Of, Naming Heading, Naming OthersHeading, bool IsTold = false);
}
