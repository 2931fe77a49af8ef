using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>A wall thinner than two cells of its mesh gets holes that nobody described.</summary>
public class ThinWallTests
{
    [Theory]
    [InlineData("frontal", 0)]
    [InlineData("parietal", 0)]
    [InlineData("ethmoid", 12)]
    [InlineData("axis", 3)]
    public void A_bone_has_no_tunnels_but_its_own(string part, int tunnels)
    {
        var parts = CourseTests.Parts.Value;
        var bone = new MeshBuilder([.. parts.Values]).Build(parts[part], Detail.Named("full"))[0];
        Assert.Equal(tunnels, TunnelsOf(bone));
    }

    /// <summary>Sheets that are thinner than two of the small level's usual cells.</summary>
    [Theory]
    [InlineData("intercostals", 11)]
    [InlineData("orbicularis_oris", 1)]
    [InlineData("rhomboid", 1)]
    [InlineData("transversus_abdominis", 1)]
    public void A_thin_muscle_is_whole_at_the_small_level(string part, int pieces)
    {
        var parts = CourseTests.Parts.Value;
        var muscle = new MeshBuilder([.. parts.Values]).Build(parts[part], Detail.Named("small"))[0];
        Assert.Equal(0, muscle.OpenEdges());
        Assert.Equal(1 - pieces, TunnelsOf(muscle));
    }

    /// <summary>One sees through the dura, and a face of its own at its open end would float as a bright ring.</summary>
    [Fact]
    public void The_open_end_of_a_film_is_lit_as_its_surface()
    {
        var dura = new MeshBuilder([]).Build(CourseTests.Parts.Value["cranial_dura"], Detail.Named("small"))[0];
        var end = dura.Positions.Min(place => place.Y);
        Assert.All(dura.Positions.Zip(dura.Normals).Where(corner => corner.First.Y < end + 0.1f), corner => Assert.InRange(corner.Second.Y, -0.8f, 0.8f));
    }

    /// <summary>By Euler's formula, for a closed mesh in one piece.</summary>
    internal static int TunnelsOf(Mesh mesh)
    {
        // Along the seams of the texture vertices are there twice.
        var numbers = new Dictionary<Vector3, int>();
        int[] corners = [.. mesh.Triangles.Select(corner => numbers.TryAdd(mesh.Positions[corner], numbers.Count) ? numbers.Count - 1 : numbers[mesh.Positions[corner]])];
        var edges = new HashSet<(int, int)>();
        for (var i = 0; i < corners.Length; i += 3)
        {
            foreach (var (a, b) in ((int, int)[])[(corners[i], corners[i + 1]), (corners[i + 1], corners[i + 2]), (corners[i + 2], corners[i])])
                edges.Add((Math.Min(a, b), Math.Max(a, b)));
        }

        return (2 - (numbers.Count - edges.Count + corners.Length / 3)) / 2;
    }
}
