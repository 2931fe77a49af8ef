using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Nerves;

/// <summary>What the lessons on nerves and blood look up in the body and in the tables.</summary>
internal static class NerveLookups
{
    private const string SkinSet = "integumentary_3", SkinNerve = "nerve_";

    public static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The centre lines of a nerve, each as rows of x y z radius.</summary>
    public static IReadOnlyList<IReadOnlyList<float[]>> CoursesOf(this Description description, string name) =>
        description.FindPart(name).Shape.Courses ?? throw new FormatException($"expected a part that consists of tubes, found \"{name}\"");

    /// <summary>The first centre line of a nerve: each row behind the height at which the body's description has it, by which tables speak of places on a nerve.</summary>
    public static IEnumerable<(float Height, float[] Row)> TrunkOf(this Description description, string name) =>
        description.Described.CoursesOf(name)[0].Zip(description.CoursesOf(name)[0], (described, row) => (described[1], row));

    /// <summary>The skin of a nerve on the left. The areas of the skin nerves overlap, and the later one counts; any other area is taken whole.</summary>
    public static List<Site> SkinOf(this Description description, string nerve, PartNames names)
    {
        var area = description.Areas.GetValueOrDefault(SkinNerve + nerve) ?? description.Areas.Find(nerve);
        var later = description.Areas.Values.Where(other => other.Name.StartsWith(SkinNerve, StringComparison.Ordinal)).SkipWhile(other => other != area).Skip(1);
        return [.. Site.Of(area.Yielding(later), names, SkinSet).Where(site => site.Side == 'L')];
    }

    /// <summary>Gives the views of a type these parts too, unless their rows say otherwise.</summary>
    public static void AddToViews(this IReadOnlyList<Table> tables, string sceneType, IEnumerable<string> selectors, int state = PartList.Hidden)
    {
        var added = string.Join(' ', selectors.Distinct().Select(selector => $"{selector}:{state}"));
        foreach (var view in tables.Named("veva_noun").Rows.Where(row => row["sceneType"] == sceneType))
            view["submodelList"] = $"{added} {view["submodelList"]}";
    }
}
