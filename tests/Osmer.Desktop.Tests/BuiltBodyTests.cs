using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

/// <summary>The body as computers without a graphics card show it.</summary>
public sealed class BuiltBodyTests
{
    /// <summary>From each corner of a muscle one looks so far outward, in metres, for the skin.</summary>
    private const float Sight = 0.2f;

    /// <summary>A corner or two may peep at the edge of an opening.</summary>
    private const int Allowed = 2;

    [Theory]
    [InlineData("JR")]
    [InlineData("rendai")]
    public async Task The_skin_covers_muscles_and_ligaments(string set)
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        var build = Path.Combine(ProgramRuns.Root, "build");
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(build, "parts.json")));
        // Around eyes and mouth the skin is open.
        var covered = list.RootElement.GetProperty("Parts").EnumerateArray()
            .Where(part => part.GetProperty("Set").GetString() == set && part.GetProperty("Region").GetString() != "head" && part.GetProperty("Only").GetInt32() == 0)
            .Select(part => part.GetProperty("Name").GetString()!).ToHashSet();

        var world = new World();
        Load("integumentary_3").Instantiate(world);
        var bare = from part in Load(set).Parts
                   where part.Mesh is not null && covered.Contains(part.Name)
                   let mesh = part.Mesh!
                   let seen = Enumerable.Range(0, mesh.Positions.Length).Count(v => !world.Rays.Cast(new Ray(part.Position + mesh.Positions[v], mesh.Normals[v]), out _, Sight))
                   where seen > Allowed
                   select $"{part.Name}: {seen} of {mesh.Positions.Length}";
        Assert.Empty(bare);

        PartSet Load(string name) => PartSet.Load(Path.Combine(build, "packaged", "models", "small", name + ".glb"));
    }
}
