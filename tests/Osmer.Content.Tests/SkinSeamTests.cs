/*
 * Measures in numbers what an eye would see as a line, crack, slit or hole where modelled surfaces
 * meet. The skin tests build neighbouring meshes, take their triangles apart into edges and
 * compare the distances between those edges. The ear tests do the same with the rims of its
 * pieces, or skip the mesh edges and sample the distance function of the auricle, which is
 * positive in open space. All tests read the sample content.
 */
using System.Numerics;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Where pieces of the skin meet one sees no line: they end in one place, and no triangle stands on edge there.</summary>
public class SkinSeamTests
{
    [Theory]
    [InlineData("skin_elbow", "skin_shoulder", 1165)]
    [InlineData("skin_knee", "skin_thigh", 530)]
    [InlineData("skin_forearm", "skin_hand", 869)]
    [InlineData("skin_elbow", "skin_forearm", 1055)]
    public void Pieces_of_the_skin_meet_without_a_step(string one, string other, float height)
    {
        var parts = CourseTests.Parts.Value;
        var builder = new MeshBuilder([.. parts.Values]);
        var (a, b) = (builder.Build(parts[one], Detail.Named("small"))[0], builder.Build(parts[other], Detail.Named("small"))[0]);
        var (edges, across) = (EdgesAt(a, height), EdgesAt(b, height));

        Assert.NotEmpty(edges);
        // Each edge of the first piece at this height must start on some edge of the second.
        // Corners need not coincide, since the distance is to the whole edge. Min throws when the
        // second piece has no edge there, which fails the test too.
        Assert.All(edges, edge => Assert.True(across.Min(beside => Away(edge.From, beside)) < 0.001f, $"{one} ends at {edge.From}, beside {other}"));
        Assert.InRange(OnEdge(a) + OnEdge(b), 0, (a.Triangles.Length + b.Triangles.Length) / 3 * 0.01);
    }

    /// <summary>The ear is made twenty times as large as life, so a gap is seen from two millimetres on. Where three pieces meet, a few corners may miss each other.</summary>
    [Fact]
    public void Pieces_of_the_large_ear_meet_without_a_crack()
    {
        var content = Path.Combine(SampleContentTests.Root(), "content");
        var rims = new EarSets(Chart.Read(content)!, Chart.FolderIn(content)).Parts().Select(part => Rim(part.Mesh)).ToList();
        // For each rim edge, the way from its start to the nearest rim edge of any other piece.
        var open = rims.SelectMany((rim, piece) => rim.Select(edge => rims.Where((_, other) => other != piece).SelectMany(beside => beside).Min(beside => Away(edge.From, beside)))).ToList();
        // The division is of integers: 1499 edges allow two gaps, fewer than 500 allow none.
        Assert.InRange(open.Count(gap => gap > 2), 0, open.Count / 500);
    }

    /// <summary>Where its distance jumps, the surface has a step, which shows as a dark slit.</summary>
    [Fact]
    public void The_large_ear_has_no_slits()
    {
        const float little = 0.01f;
        var auricle = Description.Read(Chart.FolderIn(Path.Combine(SampleContentTests.Root(), "content"))).ShapeNamed("auricle");
        // A true distance changes by no more than the way walked, so a change above twice the step
        // is a jump. Each corner is probed 0.2 to both sides along each axis.
        var steps = from place in Mesher.Build(auricle, 1).Mesh.Positions
                    from way in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ]
                    from i in Enumerable.Range(-20, 40)
                    let at = place + i * little * way
                    where MathF.Abs(auricle.Distance(at + little * way) - auricle.Distance(at)) > 2 * little
                    select at;
        Assert.Empty(steps);
    }

    /// <summary>Turned around, it would show the ground through its canal.</summary>
    [Fact]
    public void Nobody_looks_through_the_large_ear()
    {
        const float Away = 24, Step = 0.4f;
        var auricle = Description.Read(Chart.FolderIn(Path.Combine(SampleContentTests.Root(), "content"))).ShapeNamed("auricle");
        var canal = new Vector3(-8, -5, -4);
        // If the start lay in flesh, every ray would be blocked at i = 0 and the search below
        // would prove nothing.
        Assert.True(auricle.Distance(canal) > 0);
        Assert.Empty(
            from x in Enumerable.Range(-20, 41)
            from y in Enumerable.Range(-20, 41)
            let way = Vector3.Normalize(new(x, y, -10))
            where Enumerable.Range(0, (int)(Away / Step)).All(i => auricle.Distance(canal + way * i * Step) > 0)
            select way);
    }

    /// <summary>By their places, for vertices are doubled where a mesh is unfolded.</summary>
    private static List<(Vector3 From, Vector3 To)> Rim(Mesh mesh)
    {
        // Neighbouring triangles that wind alike run through their common edge in opposite
        // directions, so an edge without its reverse lies on the rim. Places must match exactly.
        var edges = Corners(mesh).SelectMany(t => ((Vector3 From, Vector3 To)[])[(t.A, t.B), (t.B, t.C), (t.C, t.A)]).Where(edge => edge.From != edge.To).ToHashSet();
        return [.. edges.Where(edge => !edges.Contains((edge.To, edge.From)))];
    }

    private static List<(Vector3 From, Vector3 To)> EdgesAt(Mesh mesh, float height) =>
        [.. Corners(mesh).SelectMany(t => ((Vector3, Vector3)[])[(t.A, t.B), (t.B, t.C), (t.C, t.A)])
            .Where(edge => MathF.Abs(edge.Item1.Y - height) < 0.02f && MathF.Abs(edge.Item2.Y - height) < 0.02f)];

    private static IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> Corners(Mesh mesh) =>
        mesh.Triangles.Chunk(3).Select(t => (mesh.Positions[t[0]], mesh.Positions[t[1]], mesh.Positions[t[2]]));

    /// <summary>
    /// Distance to the segment, not to its endless line: from (13, 4, 0) to the edge (0, 0, 0)–(10,
    /// 0, 0), 1.3 is clamped to 1 and gives 5. The lower bound keeps an edge without length from
    /// dividing by zero.
    /// </summary>
    private static float Away(Vector3 place, (Vector3 From, Vector3 To) edge)
    {
        var way = edge.To - edge.From;
        return Vector3.Distance(place, edge.From + Math.Clamp(Vector3.Dot(place - edge.From, way) / MathF.Max(way.LengthSquared(), 1e-9f), 0, 1) * way);
    }

    private static int OnEdge(Mesh mesh) => mesh.Triangles.Chunk(3).Count(t =>
    {
        var cross = Vector3.Cross(mesh.Positions[t[1]] - mesh.Positions[t[0]], mesh.Positions[t[2]] - mesh.Positions[t[0]]);
        var normal = mesh.Normals[t[0]] + mesh.Normals[t[1]] + mesh.Normals[t[2]];
        // Counts triangles whose own normal is more than about 73 degrees off the summed normals
        // of their corners. Those without area give 0 < 0 and don't count.
        return Vector3.Dot(cross, normal) < 0.3f * cross.Length() * normal.Length();
    });
}
