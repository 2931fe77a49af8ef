using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>Writes the rows that say which map a part wears in which kind of view.</summary>
public static class Materials
{
    /// <summary>Both sides share a map.</summary>
    public static string MapOf(string type, Site site) => $"{type}_{site.Part.Name}";

    public static void AddRows(IReadOnlyList<Table> tables, string type, IEnumerable<Site> sites)
    {
        Table parts = tables.Named("veva_model_part"), materials = tables.Named("part_mat");
        foreach (var site in sites.DistinctBy(site => site.On.Name).Where(site => parts.Rows.All(row => row["sm_name"] != site.On.Name)))
            parts.Add(new Dictionary<string, string> { ["sm_name"] = site.On.Name, ["part_name"] = site.Part.Name });
        foreach (var site in sites.DistinctBy(site => site.Part.Name))
            materials.Add(new Dictionary<string, string> { ["part_name"] = site.Part.Name, ["type"] = type, ["normal_mat"] = MapOf(type, site) });
    }
}
