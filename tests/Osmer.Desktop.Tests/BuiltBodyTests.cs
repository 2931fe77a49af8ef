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
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        var build = Path.Combine(ProgramRuns.Root, "build");
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(build, "parts.json")));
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

        PartSet Load(string name) => PartSet.Load(Path.Combine(build, "packaged", "models", "small", name + ".glb"));
    }
}
