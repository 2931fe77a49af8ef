using System.Numerics;
using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

/// <summary>The body as computers without a graphics card show it.</summary>
public sealed class BuiltBodyTests
{
    [Theory]
    [InlineData("JR")]
    [InlineData("rendai")]
    public async Task The_skin_covers_muscles_and_ligaments(string set)
    {
        await BringUpToDate();
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(ProgramRuns.Root, "build", "parts.json")));
        // Around eyes and mouth the skin is open.
        var covered = list.RootElement.GetProperty("Parts").EnumerateArray()
            .Where(part => part.GetProperty("Set").GetString() == set && part.GetProperty("Region").GetString() != "head" && part.GetProperty("Only").GetInt32() == 0)
            .Select(part => part.GetProperty("Name").GetString()!).ToHashSet();

        // Whoever looks outward from a place under the skin meets it.
        var world = new World();
        Load("integumentary_3").Instantiate(world);
        var bare = from part in Load(set).Parts
                   where part.Mesh is not null && covered.Contains(part.Name)
                   let mesh = part.Mesh!
                   let seen = Enumerable.Range(0, mesh.Positions.Length).Count(v => !world.Rays.Cast(new Ray(part.Position + mesh.Positions[v], mesh.Normals[v]), out _))
                   where seen > 0
                   select $"{part.Name}: {seen} of {mesh.Positions.Length}";
        Assert.Empty(bare);
    }

    /// <summary>A hollow between what the skin is laid over would float in the body as soon as the skin is see-through.</summary>
    [Fact]
    public async Task Each_piece_of_the_skin_hangs_together()
    {
        await BringUpToDate();
        Assert.Empty(from part in Load("integumentary_3").Parts
                     where part.Mesh is not null && part.Name.StartsWith("PF_", StringComparison.Ordinal)
                     let pieces = Pieces(part.Mesh!)
                     where pieces.Count > 1
                     select $"{part.Name}: {string.Join(", ", pieces)} places");
    }

    /// <summary>Every start brings the content up to date first.</summary>
    private static Task BringUpToDate() => ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");

    private static PartSet Load(string set) => PartSet.Load(Path.Combine(ProgramRuns.Root, "build", "packaged", "models", "small", set + ".glb"));

    /// <summary>How many places each piece of a surface has.</summary>
    private static List<int> Pieces(Mesh mesh)
    {
        var next = mesh.Positions.Distinct().ToDictionary(place => place);
        foreach (var corners in mesh.Indices.Chunk(3))
        {
            next[First(mesh.Positions[corners[0]])] = First(mesh.Positions[corners[1]]);
            next[First(mesh.Positions[corners[1]])] = First(mesh.Positions[corners[2]]);
        }
        return [.. next.Keys.CountBy(First).Select(piece => piece.Value)];

        Vector3 First(Vector3 place)
        {
            while (next[place] != place) place = next[place] = next[next[place]];
            return place;
        }
    }
}
