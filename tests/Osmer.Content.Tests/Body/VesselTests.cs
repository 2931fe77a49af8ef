/*
 * Checks that vessels described as separate parts meet as one tree. Each test writes its parts to
 * a temporary file, builds them with one builder that knows them all, and measures the meshes,
 * which come back in the order of the description. One group of cases sets a branch on a stem, the
 * other lets one vessel continue in the next.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

/// <summary>Vessels are parts of their own, and yet one tree without edges.</summary>
public sealed class VesselTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("", "full", 30)]
    [InlineData("wall=0.8", "full", 60)]
    [InlineData("", "small", 30)]
    [InlineData("wall=0.8", "small", 30)]
    public void A_branch_is_a_clean_tube_that_widens_only_where_its_stem_divides(string wall, string detail, float height)
    {
        var branch = $"part branch tissue=artery {wall}\n  tube 0 30 0 3; 24 {height} 0 3; 48 {2 * height - 30} 0 3\nend";
        // The branch starts at y = 30 in both. A stem of 70 runs on well past it, while one of 42
        // ends shortly after, which makes the place a fork.
        var (along, atFork) = (Build(detail, Stem(70), branch), Build(detail, Stem(42), branch));
        Assert.Equal([0, 0, 0, 0], along.Concat(atFork).Select(mesh => mesh.OpenEdges()));
        // A branch must leave the mesh of a passing stem exactly as it is without one.
        Assert.Equal(Build(detail, Stem(70))[0].Positions, along[0].Positions);
        Assert.All(along[1].Positions, place => Assert.InRange(MathF.Abs(place.Z), 0, 3.01f));
        // Nothing stands in the stem's blood, and the border lies on its wall and looks as that does.
        Assert.All(Corners(along[1]).Concat(Corners(atFork[1])), corner => Assert.True(corner.Away.Length() > 6.5f || corner.Place.Z * corner.Place.Z < 0.1f, $"{corner}"));
        // Picks the widened rim: just within the stem's radius of 9, facing the branch's way, and
        // farther to the side than the branch's own radius of 3.
        var border = Corners(atFork[1]).Where(corner => corner.Away.Length() is > 8.3f and < 9.01f && corner.Normal.X > 0 && MathF.Abs(corner.Place.Z) > 3.01f).ToList();
        Assert.True(border.Count >= 8);
        // Compares the normal with the direction away from the stem's axis, so the rim must face
        // nearly as the stem's wall does.
        Assert.All(border, corner => Assert.True(Vector2.Dot(Vector2.Normalize(corner.Away), new(corner.Normal.X, corner.Normal.Z)) > 0.75f));
        // A plain tube of radius 3 would span only 6 here.
        Assert.True(border.Max(corner => corner.Place.Z) - border.Min(corner => corner.Place.Z) > 7.2f);

        static string Stem(int end) => $"part stem tissue=artery wall=1\n  tube 0 0 0 9; 0 {end} 0 9\nend";
    }

    [Theory]
    [InlineData("")]
    [InlineData("mouth 0 40 0 0 1 0 20")]
    public void A_vessel_goes_on_in_the_next_one_without_a_step_or_a_kink(string mouth)
    {
        var vessels = Build("full", $"part first tissue=vein wall=1 fine=0.4\n  tube 0 0 0 6; 0 30 0 6; 0 40 0 6\n  {mouth}\nend", "part second tissue=vein wall=1\n  tube 0 40 0 5; 10 60 0 5; 24 80 0 5\nend");
        var ends = vessels.ConvertAll(vessel => vessel.Positions.Zip(vessel.Normals, (place, normal) => (Place: place, Normal: normal))
            .Where(corner => MathF.Abs(corner.Place.Y - 40) < 1.6f && Vector3.Dot(corner.Place with { Y = 0 }, corner.Normal) > 0).ToList());
        // The radii 6 and 5 must settle on something between at the joint, in both meshes.
        foreach (var end in ends) Assert.InRange(end.Max(corner => new Vector2(corner.Place.X, corner.Place.Z).Length()), 5.4f, 6.4f);
        // Looks at the side to which the second vessel bends, where a kink would show as differing
        // slopes.
        float[] slopes = [.. ends.Select(end => end.Where(corner => corner.Place.X > 4).Average(corner => corner.Normal.Y))];
        Assert.Equal(slopes[0], slopes[1], 0.2f);
    }

    private static IEnumerable<(Vector2 Away, Vector3 Place, Vector3 Normal)> Corners(Mesh mesh) =>
        mesh.Positions.Zip(mesh.Normals, (place, normal) => (new Vector2(place.X, place.Z), place, normal));

    private List<Mesh> Build(string detail, params string[] parts)
    {
        File.WriteAllText(Path.Combine(folder, "test.body"), string.Join('\n', parts));
        var described = Description.Read(folder).Parts;
        var builder = new MeshBuilder(described);
        return described.ConvertAll(part => builder.Build(part, Detail.Named(detail))[0]);
    }
}
