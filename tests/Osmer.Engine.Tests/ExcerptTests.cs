/*
 * Cuts a set of boxes to a range of heights and checks that the named part within reach comes back
 * cut and closed, while parts and sets that need no cut come back as the same objects.
 */
using System.Numerics;

namespace Osmer.Engine.Tests;

public sealed class ExcerptTests
{
    [Fact]
    public void What_leads_on_ends_closed_where_the_excerpt_ends_and_all_else_stays_whole()
    {
        const float Lowest = -0.2f, Highest = 0.3f;
        var parts = from part in (string[])["nerve", "bone"] select new PartNode { Name = part, Position = new(0, 0.1f, 0), Mesh = MeshShapes.Box(Vector3.One) };
        var body = new PartSet("body", [.. parts, new PartNode { Name = "distant nerve", Position = new(0, 5, 0), Mesh = MeshShapes.Box(Vector3.One) }]);
        var shown = new Excerpt(Lowest, Highest, new HashSet<string> { "nerve", "distant nerve" }, _ => default).Of(body);

        var nerve = shown.Find("nerve")!;
        Assert.Equal((Lowest, Highest), (nerve.Mesh!.Bounds.Min.Y + nerve.Position.Y, nerve.Mesh.Bounds.Max.Y + nerve.Position.Y), (a, b) => Vector2.Distance(new(a.Item1, a.Item2), new(b.Item1, b.Item2)) < 1e-5f);
        // A unit box cut to 0.5 in height holds 1 × 0.5 × 1, and an open end would give another
        // sum.
        Assert.Equal(Highest - Lowest, VolumeOf(nerve.Mesh), 1e-4f);
        // The bone isn't named, and the distant nerve is named but stands at y = 5, so neither is
        // cut.
        Assert.All((string[])["bone", "distant nerve"], whole => Assert.Same(body.Find(whole), shown.Find(whole)));
        Assert.Same(body, new Excerpt(-9, 9, new HashSet<string> { "nerve" }, _ => default).Of(body));
        // With lowestEnd at -0.5 the nerve stays whole although it reaches Lowest.
        Assert.Same(body, new Excerpt(Lowest, 9, new HashSet<string> { "nerve" }, _ => default, lowestEnd: -0.5f).Of(body));
    }

    /// <summary>Only a closed surface has the volume of its solid, wherever it is counted from.</summary>
    private static float VolumeOf(Mesh mesh) => MathF.Abs(mesh.Indices.Select(index => mesh.Positions[index] + new Vector3(3, 4, 5)).Chunk(3)
        .Sum(triangle => Vector3.Dot(triangle[0], Vector3.Cross(triangle[1], triangle[2]))) / 6);
}
