using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Makes the model file with the meridians, their points, and the markers by which these are found.</summary>
/// <param name="needles">The way of each point's needle.</param>
/// <param name="posture">Takes all of it to where the body stands.</param>
internal sealed class AcupunctureSet(Chart chart, Places places, IReadOnlyDictionary<string, NeedleWay> needles, Posture posture)
{
    private const float ThinLine = 1.4f, ThickLine = 2.1f, InnerLine = 2.6f, SphereRadius = 7, MarkerRadius = 5.5f, NeedleLength = 84;

    /// <summary>Names are unique in a file; the viewer takes off what follows the point in the name of a twin or a further ball.</summary>
    private const string Twin = ".R";

    private static readonly Vector3 Violet = new(0.42f, 0.28f, 0.78f), Amber = new(1, 0.62f, 0.1f), Blue = new(0.2f, 0.4f, 0.8f), Steel = new(0.5f, 0.53f, 0.58f);

    private readonly SetWriter set = new();

    public void Write(string path)
    {
        var ways = SideBySide.Select(chart.Lines, line => (Code: line["code"], Branches: line.Read("way", LayWay)));
        set.AddRoot("Lines", ways.Select(way => AddPart("Xian_" + way.Code, OnBothSides(way.Branches, ThinLine))));
        set.AddRoot("ThickLines", ways.Select(way => AddPart($"Xian_{way.Code}_Cu", OnBothSides(way.Branches, ThickLine))));
        set.AddRoot("InnerCourses", chart.Lines.Select(line => AddPart(Chart.InnerCourse(line), line.Read("inner", InnerCourse))));
        set.AddRoot("SystemLines", new SystemLineShapes(chart, places).All().Select(line => AddPart(line.Name, line.Mesh)));
        set.AddRoot("Walls", [AddWall("XiongBi", places.Skin.ChestWall), AddWall("TunBi", places.Skin.HipWall)]);
        set.AddRoot("Measures", ByLimb("Measures", chart.Measures, measure => places.Find(measure["to"], measure["seen"]).Ground, measure => AddPart(Chart.Measure(measure), Ruler(measure), "GDFCF")));
        set.AddRoot("Landmarks", ByLimb("Landmarks", chart.Markers, landmark => landmark["ground"], landmark => AddPart(Chart.Marker(landmark), Marker(places.Find(landmark["name"])), "acuBJD")));
        var sphere = set.AddMesh("sphere", new Pipes(Vector3.One, 12).AddBall(Vector3.Zero, SphereRadius).ToMesh());
        var needle = set.AddMesh("needle", new Pipes(Steel).Add([Along(0.5f), Along(-0.2f)], 0.55f).Add([Along(-0.2f), Along(-0.49f)], 1.3f).ToMesh());
        // Where not all names find room, those of the points that come first do.
        set.AddRoot("Points", chart.Points.OrderByDescending(chart.IsKnown).ThenByDescending(Renown).Select(point => AddPoint(point, sphere, needle)));
        set.Write(path);

        static Vector3 Along(float share) => Vector3.UnitZ * NeedleLength * share;
    }

    /// <summary>A point of several kinds is taught and needled more; that it also lies on other lines counts less.</summary>
    private static int Renown(TableRow point)
    {
        const string Crossing = "交会穴";
        return point["kind"].Split('；', StringSplitOptions.RemoveEmptyEntries).Sum(kind => kind.StartsWith(Crossing, StringComparison.Ordinal) ? 1 : 2);
    }

    /// <summary>What marks a limb stands together, because it goes while one looks through that.</summary>
    private IEnumerable<int> ByLimb(string root, IEnumerable<TableRow> rows, Func<TableRow, string> groundOf, Func<TableRow, int> add) =>
        rows.GroupBy(groundOf).SelectMany(marked => marked.Key switch
        {
            Skin.Arm => [set.AddGroup(root + "OnArm", marked.Select(add), "acuOnArm")],
            Skin.Leg => [set.AddGroup(root + "OnLeg", marked.Select(add), "acuOnLeg")],
            _ => marked.Select(add),
        });

    private int AddPart(string name, Mesh mesh, string tag = "") => set.AddPart(name, posture.Moved(mesh), tag);

    private List<List<Vector3>> LayWay(string way) => [.. Chart.Branches(way).Select(branch => places.Line([.. branch.Select(Station)]))];

    /// <summary>A line may cross the middle, and go on to the twin of a point.</summary>
    private Spot Station(string name) => name.EndsWith(Twin, StringComparison.Ordinal) ? places.Find(name[..^Twin.Length]).Mirrored() : places.Find(name);

    private int AddPoint(TableRow point, int sphere, int needle)
    {
        var first = places.Find(point["code"]).Standing(posture);
        var needling = point.Read("needle", text => new Needling(text));
        // Where a cun is short, on face, hands and feet, the points stand close; those below the arm don't.
        var size = first.Cun < 21 && first.Ground != Skin.Flank ? 0.75f : 1;
        List<int> members = [set.AddPart(Chart.Plate(point), null, first.Point, first.Outward, 1, "acupai")];
        foreach (var ball in chart.BallsOf(point))
        {
            var described = places.Find(ball["code"]);
            var (spot, way) = (described.Standing(posture), Standing(needles[ball["code"]], described.WayIn(posture)));
            foreach (var (suffix, side) in spot.IsPaired ? [("", Vector3.One), (Twin, new(-1, 1, 1))] : new[] { ("", Vector3.One) })
            {
                members.Add(set.AddPart(Chart.Sphere(ball) + suffix, sphere, spot.Point * side, spot.Outward * side, size, "acuqiu"));
                if (needling.IsNeedled) members.Add(set.AddPart(Chart.Needle(ball) + suffix, needle, (way.Tip - way.Direction * NeedleLength / 2) * side, way.Direction * side, 1));
            }
        }
        return set.AddGroup(point["code"], members, first.Ground == Skin.Flank ? "acuBelowArm" : first.IsBetweenLegs ? "acuBetweenLegs" : first.IsOnFingertip ? "acuFingertip" : "");
    }

    private static NeedleWay Standing(NeedleWay needle, Displacement way) => needle with { Entry = way.Moved(needle.Entry), Tip = way.Moved(needle.Tip) };

    private static Mesh OnBothSides(List<List<Vector3>> branches, float radius) => new Pipes(Violet).AddOnBothSides(branches, radius).ToMesh();

    private int AddWall(string name, Part wall)
    {
        var sides = new MeshBuilder([]).Build(wall, Detail.Named("full"));
        return set.AddPart(name, Mesh.Joined([.. sides.Select(side => Posture.Moved(side, posture.Beside.Moved))]), tissue: wall.Tissue);
    }

    private Mesh InnerCourse(string way) =>
        Chart.Branches(way).Aggregate(new Pipes(Amber), (pipes, branch) => pipes.Add(places.Course(branch), InnerLine)).ToMesh();

    /// <summary>A rod on the skin with a bead at every cun.</summary>
    private Mesh Ruler(TableRow measure)
    {
        var way = places.Line([measure.Read("from", End), measure.Read("to", End)]);
        var shares = Curve.Shares(way.ConvertAll(point => new[] { point.X, point.Y, point.Z }));
        var cun = measure.Read("cun", Chart.Number);
        var pipes = new Pipes(Blue).Add(way, ThickLine);
        for (var bead = 0; bead < cun + 1; bead++)
        {
            var share = MathF.Min(1, bead / cun);
            var after = Math.Max(1, Array.FindIndex(shares, reached => reached >= share));
            pipes.AddBall(Vector3.Lerp(way[after - 1], way[after], (share - shares[after - 1]) / (shares[after] - shares[after - 1])), 4);
        }
        return pipes.ToMesh();

        Spot End(string landmark) => places.Find(landmark, measure["seen"]);
    }

    private static Mesh Marker(Spot spot)
    {
        var pipes = new Pipes(Amber, 12).AddBall(spot.Point, MarkerRadius);
        return (spot.IsPaired ? pipes.AddBall(spot.Point with { X = -spot.Point.X }, MarkerRadius) : pipes).ToMesh();
    }
}
