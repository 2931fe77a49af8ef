namespace Osmer.Viewer.Models;

/// <summary>Nerves, vessels, gullet and windpipe lead on through the body, past the end of the region that is shown.</summary>
public static class PartSystems
{
    private static readonly HashSet<string> LeadingOn = ["动脉", "静脉", "神经", "淋巴", "消化", "呼吸"];

    public static bool LeadOn(string system) => LeadingOn.Contains(system);

    /// <summary>Kidneys and ureters: seen from the front, the other organs of the belly lie before them.</summary>
    internal static bool LiesBehindOrgans(string part) =>
        SubmodelDefined.GetInstance().GetDefByName(PublicTools.GetModelNameWithNoPrefix(part)) is { right_menu_name: "泌尿", partion_name: "Abdomen" };

    internal static bool HasLeadOn(string part) =>
        SubmodelDefined.GetInstance().GetDefByName(PublicTools.GetModelNameWithNoPrefix(part)) is { } row && LeadOn(row.right_menu_name);

    /// <summary>The same with others that come from far beyond the region that they end in.</summary>
    internal static bool IsOfSeveralRegions(string part) => HasLeadOn(part) || PartMarks.Has(part, PartMarks.FromAfar);
}
