using System.Numerics;
using System.Text.Json;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

public sealed class BodyBuilderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("body").FullName;

    public BodyBuilderTests()
    {
        Describe(length: 40);
        File.WriteAllText(Path.Combine(folder, "names.csv"), """
            part,name,set,system,layer,region,chinese,english,group
            stick,GuGu_*,GG,骨骼,1,thigh,股骨,Femur,
            ball,WeiGu,GG,骨骼,1,pelvis,尾骨,Coccyx,
            """);
        File.WriteAllText(Path.Combine(folder, "groups.csv"), "name,chinese,english\n");
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Sets_hold_named_parts_at_their_own_centre_on_the_right_side()
    {
        var parts = Build();
        Assert.Equal(["GuGu_L", "GuGu_R", "WeiGu"], parts.Select(part => part.Name));
        Assert.Equal(["L_thigh", "R_thigh", "Basin"], parts.Select(part => part.Naming.Region));

        var path = Path.Combine(folder, "GG.glb");
        GlbWriter.Write(path, parts);
        using var file = File.OpenRead(path);
        using var reader = new BinaryReader(file);
        file.Position = 8;
        Assert.Equal(file.Length, reader.ReadUInt32());
        var text = reader.ReadBytes(reader.ReadInt32() + 4)[4..];
        var root = JsonDocument.Parse(text).RootElement;
        var node = root.GetProperty("nodes")[0];
        Assert.Equal("GuGu_L", node.GetProperty("name").GetString());
        Assert.Equal([0.1f, 0.02f, -0.04f], node.GetProperty("translation").EnumerateArray().Select(value => value.GetSingle()));

        // Seen from outside, the corners of each triangle run the same way round on both sides of the body.
        Assert.All(parts, part => Assert.True(Volume(part.Mesh) > 0));
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        Build();
        DateTime[] before = [.. Kept().Select(File.GetLastWriteTimeUtc)];
        var first = Kept();
        Build();
        Assert.Equal(before, Kept().Select(File.GetLastWriteTimeUtc));
        Describe(length: 50);
        Assert.Equal(50, Build()[0].Size.Y, 2f);
        Assert.Single(first.Intersect(Kept()));
    }

    [Fact]
    public void Pieces_of_one_surface_meet_at_their_border_and_are_open_there()
    {
        File.WriteAllText(Path.Combine(folder, "test.body"), """
            shape whole grid=4
              ball 0 835 40 30
            end
            part stick sides last cell=2
              use whole
              trim block 50 835 40 50 50 50
            end
            part ball last cell=2
              use whole
              trim block 0 835 40 50 50 50
              trim cut half 0 835 40 0 1 0
            end
            """);
        var parts = Build();
        Assert.All(parts, part => Assert.True(part.Mesh.OpenEdges() > 20));
        Assert.InRange(parts[0].Mesh.Bounds.Min.X, -1, 0);
        Assert.InRange(parts[1].Mesh.Bounds.Max.X, 0, 1);
        Assert.Equal(835, parts[2].Mesh.Bounds.Min.Y, 1f);
        Assert.All(parts.SelectMany(part => part.Mesh.Positions), p => Assert.Equal(30, Vector3.Distance(p, new Vector3(0, 835, 40)), 1f));
    }

    [Theory]
    [InlineData("part x\n  ball 1 2\nend", "fault.body line 2")]
    [InlineData("part x\n  cube 1 2 3 4\nend", "fault.body line 2")]
    [InlineData("part x\n  ball 0 0 0 5\nend", "'x'")]
    public void A_fault_names_its_place(string text, string place)
    {
        File.WriteAllText(Path.Combine(folder, "fault.body"), text);
        Assert.Contains(place, Assert.Throws<InvalidDataException>(Build).Message, StringComparison.Ordinal);
    }

    private void Describe(int length) => File.WriteAllText(Path.Combine(folder, "test.body"), $"""
        part stick sides cell=2
          block 100 855 0 10 {length / 2} 10
        end
        part ball cell=2
          ball 0 835 40 10
        end
        """);

    private List<BuiltPart> Build() => new BodyBuilder(folder, Detail.Named("small"), Path.Combine(folder, "cache")).Build();

    private string[] Kept() => [.. Directory.GetFiles(Path.Combine(folder, "cache", "small")).Order()];

    private static float Volume(Mesh mesh) => mesh.Triangles.Chunk(3).Sum(t => Vector3.Dot(mesh.Positions[t[0]], Vector3.Cross(mesh.Positions[t[1]], mesh.Positions[t[2]])));
}
