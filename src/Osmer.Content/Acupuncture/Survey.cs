using System.Numerics;
using System.Runtime.ExceptionServices;
using System.Text.Json;
using Osmer.Content.Body;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Acupuncture;

/// <summary>Lays the chart on the body: writes its model file, and keeps what the tables need, so that they can be built without the shapes.</summary>
public static class Survey
{
    /// <summary>Cells along the edge of the rough cut that only tells which structures a section has.</summary>
    private const int RoughCut = 72;

    /// <summary>How many cun deep a muscle still lies below a point.</summary>
    private const float MuscleDepth = 1.5f;

    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    public static void Write(Chart chart, string bodyFolder, string modelFile, string surveyFile)
    {
        try
        {
            var body = Description.Read(bodyFolder);
            var places = new Places(chart, body);
            var names = PartNames.Read(bodyFolder);
            var solids = new Solids(body, names);
            var guide = new NeedleGuide(places, solids);
            var ways = SideBySide.Select(chart.Points, point => (Point: point, Way: guide.WayAt(point))).ToList();
            if (ways.FindAll(needle => needle.Way.Meets is not null) is { Count: > 0 } dangers)
                throw new ContentException([.. dangers.Select(needle => needle.Point.Fault("needle", $"expected a needle that meets nothing to be spared; that of {needle.Point["code"]} runs into {needle.Way.Meets}, however it is led: move the point or the part a little, or make the needle shorter"))]);
            var set = new AcupunctureSet(chart, places, ways.ToDictionary(needle => needle.Point["code"], needle => needle.Way));
            var written = Task.Run(() => set.Write(modelFile));
            var points = SideBySide.Select(ways, needle => (Code: needle.Point["code"], Found: Measure(needle.Point, needle.Way, guide, places, solids, names)));
            written.GetAwaiter().GetResult();
            SafeFile.Write(surveyFile, JsonSerializer.Serialize(points.ToDictionary(point => point.Code, point => point.Found), Options));
        }
        catch (AggregateException all)
        {
            ExceptionDispatchInfo.Throw(all.Flatten().InnerExceptions[0]);
        }
    }

    public static Dictionary<string, SurveyedPoint> Read(string surveyFile) =>
        JsonSerializer.Deserialize<Dictionary<string, SurveyedPoint>>(File.ReadAllText(surveyFile), Options)!;

    private static SurveyedPoint Measure(TableRow point, NeedleWay needle, NeedleGuide guide, Places places, Solids solids, PartNames names)
    {
        var spot = places.Find(point["code"]);
        return new SurveyedPoint((spot.Point - BuiltPart.Origin) / 1000, places.Skin.ClearSide(spot), StructuresAt(spot, needle, places.Skin, solids), [.. guide.CautionsAt(point)], MusclesBelow(spot, solids, names));
    }

    private static string[] MusclesBelow(Spot spot, Solids solids, PartNames names) =>
    [
        .. (from met in solids.Met(spot.Point, spot.Point - spot.Outward * MuscleDepth * spot.Cun)
            where met.Part.Tissue == "muscle"
            from side in "LR"
            select names.All(met.Part, side)[0].Name).Distinct(),
    ];

    /// <summary>From the skin inwards along the needle, then by their distance from it.</summary>
    private static string[] StructuresAt(Spot spot, NeedleWay needle, Skin skin, Solids solids)
    {
        var section = new Section(spot, skin.Bare(spot.Ground), solids, RoughCut);
        var entry = section.Project(spot.Point);
        List<string> near = [.. section.Cells.Index()
            .OrderBy(cell => (new Vector2(cell.Index % RoughCut, cell.Index / RoughCut) - entry).Length())
            .Select(cell => cell.Item).OfType<string>().Distinct()];
        var met = solids.Met(needle.Entry, needle.Tip).Select(hit => hit.Part.Name).Where(near.Contains);
        return [.. new[] { Section.SkinName, Section.FatName }.Concat(met).Concat(near).Distinct()];
    }
}
