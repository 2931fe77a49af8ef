using System.Runtime.ExceptionServices;
using System.Text.Json;
using Osmer.Content.Body;
using Osmer.Content.Tables;
using Osmer.Engine;

namespace Osmer.Content.Acupuncture;

/// <summary>Lays the chart on the body: writes its model file, and keeps what the tables need, so that they can be built without the shapes.</summary>
public static class Survey
{
    /// <summary>A nerve or vessel is beside a needle that comes so near to it, in millimetres.</summary>
    private const float Beside = 10;

    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    /// <exception cref="ContentException">A needle ends too early, or meets what its text doesn't warn of.</exception>
    public static void Write(Chart chart, string bodyFolder, string modelFile, string surveyFile)
    {
        try
        {
            var standing = Description.Read(bodyFolder);
            // Needles are led where the body is described, and go with it when it stands.
            var (body, posture, places) = (standing.Described, standing.Posture, new Places(chart, standing));
            var names = PartNames.Read(bodyFolder);
            var solids = new Solids(body, names).With(Room.In(body));
            var guide = new NeedleGuide(places, solids);
            var ways = SideBySide.Select(chart.Balls, point => (Point: point, Way: guide.WayAt(point))).ToList();
            var muscles = new MusclesBelow(chart, guide, solids);
            var check = new NeedleCheck(chart, places, solids, guide);
            var faults = SideBySide.Select(
                ways,
                needle => check.FaultsOf(needle.Point, needle.Way).Select(fault => needle.Point.Fault("needle", $"that of {needle.Point["code"]} {fault}")).ToList());
            if (faults.SelectMany(fault => fault).ToList() is { Count: > 0 } all) throw new ContentException(all);
            var set = new AcupunctureSet(chart, places, ways.ToDictionary(needle => needle.Point["code"], needle => needle.Way), posture);
            var written = Task.Run(() => set.Write(modelFile));
            // People look at the standing body, where the arm hangs before other places than in the description.
            var skin = new Skin(standing);
            var points = SideBySide.Select(
                ways.Where(needle => chart.Points.Contains(needle.Point)),
                needle => (Code: needle.Point["code"], Found: Measure([.. chart.BallsOf(needle.Point)], needle.Way, guide, muscles, places, solids, names, skin, posture)));
#pragma warning disable RS0030 // No frame waits for the content build.
            written.GetAwaiter().GetResult();
#pragma warning restore RS0030
            SafeFile.Write(surveyFile, JsonSerializer.Serialize(points.ToDictionary(point => point.Code, point => point.Found), Options));
        }
        catch (AggregateException all)
        {
            ExceptionDispatchInfo.Throw(all.Flatten().InnerExceptions[0]);
            throw;
        }
    }

    /// <summary>Nothing where no points are described.</summary>
    public static Dictionary<string, SurveyedPoint>? Read(string surveyFile) => BuiltList.Read<Dictionary<string, SurveyedPoint>>(surveyFile, Options);

    /// <param name="balls">The point, then its further balls: what lies below any of them counts.</param>
    private static SurveyedPoint Measure(List<TableRow> balls, NeedleWay needle, NeedleGuide guide, MusclesBelow muscles, Places places, Solids solids, PartNames names, Skin standing, Posture posture)
    {
        var spot = places.Find(balls[0]["code"]);
        var seen = spot.Standing(posture);
        var deepest = balls.ConvertAll(guide.DeepestAt);
        return new SurveyedPoint(
            (seen.Point - BuiltPart.Origin) / 1000, Places.LookedAtFrom(balls[0]) ?? standing.ClearSide(seen), spot.Ground, StructuresAt(spot, needle, places.Skin, solids),
            [.. balls.SelectMany(guide.CautionsAt).Distinct()],
            Named(muscles.Of(balls)), NamedBeside("nerve"), NamedBeside("vein"), NamedBeside("artery"));

        string[] NamedBeside(string tissue) => Named(balls.Zip(deepest).SelectMany(ball => PartsBeside(ball.Second, tissue, solids, guide.NeedlingOf(ball.First))));

        string[] Named(IEnumerable<Part> parts) => [.. parts.SelectMany(part => "LR".Select(side => names.All(part, side)[0].Name)).Distinct()];
    }

    /// <summary>What its text warns of is beside a needle too, though it may lie farther off.</summary>
    internal static IEnumerable<Part> PartsBeside(NeedleWay deepest, string tissue, Solids solids, Needling needling)
    {
        const float MostWarned = 40;
        var all = solids.Of(tissue);
        return all.Beside(deepest, Beside).Concat(needling.Cautions.SelectMany(caution => all.Of(caution.Of).Beside(deepest, MostWarned).Take(1))).Distinct();
    }

    /// <summary>From the skin inwards along the needle, then by their distance from it.</summary>
    internal static string[] StructuresAt(Spot spot, NeedleWay needle, Skin skin, Solids solids)
    {
        var ground = skin.Bare(spot.Ground);
        var near = new SectionSearch(CutPlane.Through(spot, needle, ground), needle, ground, solids).Find().ToList();
        var met = solids.Met(needle.Entry, needle.Tip).Select(hit => hit.Part.Name).Where(near.Contains);
        return [.. new[] { Section.SkinName, Section.FatName }.Concat(met).Concat(near).Distinct()];
    }
}
