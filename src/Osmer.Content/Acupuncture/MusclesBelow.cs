using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Knows the muscles below a point, from the skin inwards: those that its table names, or else those that its needles pass.</summary>
internal sealed class MusclesBelow(Chart chart, NeedleGuide guide, Solids solids)
{
    /// <summary>The innermost layer of the belly's wall: what lies behind it isn't below the point, but a danger.</summary>
    private const string BellyWall = "transversus_abdominis";

    private readonly Dictionary<string, Part> muscles = solids.Of("muscle").Shapes.Select(solid => solid.Part).Distinct().ToDictionary(part => part.Name);

    /// <param name="balls">The point, then its further balls: what lies below any of them counts.</param>
    public IEnumerable<Part> Of(IReadOnlyList<TableRow> balls) =>
        chart.Muscles.FirstOrDefault(row => row["code"] == balls[0]["code"]) is { } named
            ? named.Read("muscles", names => names.Split(' ').Select(Named).ToList())
            : balls.SelectMany(ball => Passed(guide.DeepestAt(ball))).Distinct();

    private Part Named(string name) => muscles.GetValueOrDefault(name) ?? throw new FormatException($"expected muscles of content/body, found \"{name}\"");

    /// <summary>
    /// No hand meets a point to the millimetre, and one figure isn't everybody: the muscles that a third of the needles around the deepest one would pass before a bone.
    /// Between the spines of the back there are only ligaments.
    /// </summary>
    private IEnumerable<Part> Passed(NeedleWay deepest)
    {
        const float Ball = 4.5f, Deeper = 3;
        const int Around = 8;
        if (deepest.Entry is { X: 0, Z: < 0 }) return [];
        var way = deepest.Longer(Deeper);
        var near = solids.Near((way.Entry + way.Tip) / 2, way.Length / 2 + Ball + 1);
        var side = Vector3.Normalize(Vector3.Cross(way.Direction, MathF.Abs(way.Direction.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitZ)) * Ball;
        var entries = Enumerable.Range(0, Around)
            .Select(turn => Vector3.Transform(side, Quaternion.CreateFromAxisAngle(way.Direction, MathF.Tau * turn / Around)))
            .Append(Vector3.Zero);
        return entries.SelectMany(aside => BeforeBone([.. near.Met(way.Entry + aside, way.Tip + aside)]))
            .GroupBy(met => met.Part).Where(met => met.Count() * 3 > Around).OrderBy(met => met.Average(hit => hit.Depth)).Select(met => met.Key);
    }

    private static IEnumerable<(int Depth, Part Part)> BeforeBone(List<(int Depth, Part Part)> met)
    {
        var end = met.FindIndex(hit => hit.Part.Tissue == "bone" || hit.Part.Name == BellyWall);
        return met.Take(end < 0 ? met.Count : end + 1).Where(hit => hit.Part.Tissue == "muscle");
    }
}
