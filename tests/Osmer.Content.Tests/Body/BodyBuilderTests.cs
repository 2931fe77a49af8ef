/*
 * Writes small descriptions into a temporary folder, builds them with little detail and measures
 * the meshes. The constructor lays down the names, the groups and a first test.body; tests then
 * replace test.body, mostly through BuildFrom, which also returns the warnings. The names know
 * only stick and ball, so nearly all descriptions make do with these two. A stick with sides
 * becomes a left and a right part, so with a ball after it the parts are 0, 1 and 2, left being at
 * positive x.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Text.Json;
using Osmer.Content.Body;
using Osmer.Content.Parts;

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
        // A binary glTF file starts with twelve bytes, of which the last four hold the length of
        // the whole file.
        file.Position = 8;
        Assert.Equal(file.Length, reader.ReadUInt32());
        // The first chunk gives its length, then four bytes for its type, then the JSON. The type
        // isn't counted in the length, so four more bytes are read and then dropped.
        var text = reader.ReadBytes(reader.ReadInt32() + 4)[4..];
        var root = JsonDocument.Parse(text).RootElement;
        var node = root.GetProperty("nodes")[0];
        Assert.Equal("GuGu_L", node.GetProperty("name").GetString());
        // In metres, measured from (0, 835, 40), where the ball lies: (100 - 0, 855 - 835, 0 - 40)
        // / 1000.
        Assert.Equal([0.1f, 0.02f, -0.04f], node.GetProperty("translation").EnumerateArray().Select(value => value.GetSingle()));

        // Seen from outside, the corners of each triangle run the same way round on both sides of the body.
        Assert.All(parts, part => Assert.True(part.Mesh.Volume > 0));
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        Build();
        DateTime[] before = [.. Kept().Select(File.GetLastWriteTimeUtc)];
        // The names are kept besides the times, because a changed part is stored under another
        // name.
        var first = Kept();
        Build();
        Assert.Equal(before, Kept().Select(File.GetLastWriteTimeUtc));
        Describe(length: 50);
        Assert.Equal(50, Build()[0].Size.Y, 2f);
        // Only the ball's file is found under its former name; the stick's new length gave it
        // another one.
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
        // Trimming has to leave a border open instead of covering it. A cover would also have
        // corners closer to the middle than 30 mm, which the last check rules out.
        Assert.All(parts, part => Assert.True(part.Mesh.OpenEdges() > 20));
        // The stick keeps what lies at positive x and may reach up to 1 mm across the middle, but
        // must not stop short of it, or a gap would show between the two sides.
        Assert.InRange(parts[0].Mesh.Bounds.Min.X, -1, 0);
        Assert.InRange(parts[1].Mesh.Bounds.Max.X, 0, 1);
        Assert.Equal(835, parts[2].Mesh.Bounds.Min.Y, 1f);
        Assert.All(parts.SelectMany(part => part.Mesh.Positions), p => Assert.Equal(30, Vector3.Distance(p, new Vector3(0, 835, 40)), 1f));
    }

    [Fact]
    public void A_muscle_leaves_room_for_a_vessel_that_asks_for_it()
    {
        float VolumeBeside(string option) => BuildFrom($"part stick sides {option} tissue=artery\n  tube 52 -20 0 5; 52 70 0 5\nend\npart ball tissue=muscle layer=5 cell=1\n  band 38 0 0 14 14; 38 50 0 14 14\nend").Parts[^1].Mesh.Volume;
        // Half of the vessel lies in the muscle: 50 mm of it, and the gap around.
        Assert.InRange(VolumeBeside("") - VolumeBeside("room"), 1.5f, 3);
    }

    [Fact]
    public void A_thin_tendon_keeps_its_end_within_a_fat_belly_and_an_end_that_is_cut_off_is_told()
    {
        const string Belly = "part ball tissue=muscle layer=5\n  band 20 0 0 30 30; 20 40 0 30 30\nend\n";
        const string Tendon = "part stick sides tissue=muscle layer=5\n  band 20 160 0 9 9; 20 90 0 3 3; 24 20 0 3 3 tendon=0,0.5\n";
        var (parts, warnings) = BuildFrom(Belly + Tendon + "end");
        Assert.InRange(parts[1].Mesh.Bounds.Min.Y, 15, 21);
        Assert.All(parts, part => Assert.Equal(0, part.Mesh.OpenEdges()));
        Assert.Empty(warnings);

        (_, warnings) = BuildFrom(Belly + Tendon + "  cut half 0 80 0 0 1 0\nend");
        // The tendon's end lies at y = 20 and the cut takes away what is below 80, so about 60 mm
        // are missing; only the first digit is compared. Both sides are cut, yet one warning is
        // expected.
        Assert.Contains("'stick' stops 6", Assert.Single(warnings), StringComparison.Ordinal);
    }

    [Fact]
    public void A_muscle_that_is_pressed_to_a_thin_sheet_has_no_holes()
    {
        // It lies aslant to the cells, where they are widest, and wholly within a deeper muscle that leaves it nothing but its core.
        var (parts, _) = BuildFrom("""
            part stick sides tissue=muscle layer=1
              ball 0 0 0 70
            end
            part ball tissue=muscle layer=5 cell=1
              sheet 28 -7 -21 4; 7 -28 21 4 | 18 3 -21 4; -3 -18 21 4 | 3 18 -21 4; -18 -3 21 4 | -7 28 -21 4; -28 7 21 4
            end
            """);
        // A hole right through the sheet has a closed rim, so counting open edges would miss it;
        // it shows only as a tunnel.
        Assert.Equal(0, ThinWallTests.TunnelsOf(parts[^1].Mesh));
    }

    [Fact]
    public void Fibres_run_straight_over_a_thick_and_bent_muscle()
    {
        File.WriteAllText(Path.Combine(folder, "test.body"), """
            part stick sides cell=2
              ball 90 835 40 9
            end
            part ball tissue=muscle cell=1.3 fine=0.6
              sheet -30 785 0 3; -30 835 25 12; -30 885 0 3 | -10 785 0 3; -10 835 25 12; -10 885 0 3 | 10 785 0 3; 10 835 25 12; 10 885 0 3 | 30 785 0 3; 30 835 25 12; 30 885 0 3
            end
            """);
        var muscle = Build()[^1].Mesh;
        // Corners on the front, away from the side edges, where the surface turns and the pattern
        // with it.
        var face = Enumerable.Range(0, muscle.Positions.Length).Where(v => muscle.Normals[v].Z > 0.3f && MathF.Abs(muscle.Positions[v].X) < 14).ToList();
        Assert.True(face.Count > 20);
        // All muscles have fibres of about the same width, in millimetres.
        var growth = face.Sum(v => muscle.Textures[v].X) / face.Sum(v => muscle.Positions[v].X + 30);
        // The texture should grow evenly from the edge at x = -30, whatever the bulge in the
        // middle does. The slope is the sum of coordinates over the sum of distances: at 0.8, a
        // corner at x = 10 would have 40 × 0.8 = 32.
        Assert.InRange(growth, 0.7f, 1);
        Assert.All(face, v => Assert.Equal((muscle.Positions[v].X + 30) * growth, muscle.Textures[v].X, 2f));
    }

    [Fact]
    public void A_vessel_far_thinner_than_a_cell_is_whole_closed_and_turned_outward()
    {
        var (parts, _) = BuildFrom("part stick sides tissue=artery\n  tube 10 0 0 2; 30 50 10 1; 20 100 0 0.3\nend\npart ball tissue=nerve\n  tube 5 0 0 0.4; 9 30 0 0.4 both at=0,10,0\nend");
        Assert.Equal(100, parts[0].Mesh.Bounds.Max.Y, 0.5f);
        // The nerve is mirrored and moved up by 10: its far end at 9, 30 with radius 0.4 reaches
        // -9 - 0.4 in x and 30 + 10 + 0.4 in y. A tip that got lost between the cells would fall
        // short of these.
        Assert.Equal(-9.4f, parts[2].Mesh.Bounds.Min.X, 0.2f);
        Assert.Equal(40.4f, parts[2].Mesh.Bounds.Max.Y, 0.2f);
        Assert.All(parts, part => Assert.True(part.Mesh.OpenEdges() == 0 && part.Mesh.Volume > 0));
    }

    [Theory]
    [InlineData("tissue=colon cell=1.7", "soft 2")]
    [InlineData("tissue=artery", "")]
    public void A_hollow_part_has_an_even_wall_and_is_open_at_its_mouth(string kind, string softness)
    {
        // The vessel is open by itself where it is wide; the bowel's mouth cuts off the rounded end.
        var mouth = softness.Length > 0 ? "mouth 0 0 0 0 -1 0 20" : "";
        var (parts, _) = BuildFrom($"part ball {kind} wall=3\n  {softness}\n  tube 0 0 0 10; 0 60 0 10\n  {mouth}\nend\npart stick sides\n  ball 90 0 0 9\nend");
        var mesh = parts[0].Mesh;
        // The mouth is no open border: at its rim the outer face turns over into the inner one, so
        // the wall is closed all around.
        Assert.Equal(0, mesh.OpenEdges());
        // Distances from the tube's axis, away from both ends. With a wall of 3 they have to be
        // near 10 or near 7, and both have to occur, or the part would be solid or a mere skin.
        var around = mesh.Positions.Where(p => p.Y is > 5 and < 50).Select(p => new Vector2(p.X, p.Z).Length()).ToList();
        Assert.All(around, radius => Assert.True(MathF.Abs(radius - 10) < 0.9f || MathF.Abs(radius - 7) < 0.9f, $"{radius}"));
        Assert.Contains(around, radius => radius > 9);
        Assert.Contains(around, radius => radius < 8);
        Assert.DoesNotContain(mesh.Positions, p => p.Y < 5 && new Vector2(p.X, p.Z).Length() < 5);
        // Without a mouth the rounded end would reach down to -10.
        Assert.InRange(mesh.Bounds.Min.Y, -2, 1);
        // The room inside doesn't count.
        Assert.InRange(mesh.Volume, 8.5f, 12.5f);
    }

    [Fact]
    public void Bones_that_have_grown_together_are_closed_and_meet_without_a_line()
    {
        const string Whole = "  ball 30 0 0 20\n  tube 30 0 0 9; 70 10 0 9\n  cut ball 30 0 20 14\n";
        File.WriteAllText(
            Path.Combine(folder, "test.body"),
            $"part low cell=2\n{Whole}  fused half 34 2 3 0 1 0.3\nend\npart front cell=2\n{Whole}  fused half 34 2 3 0 -1 -0.3\n  fused half 34 2 3 0 0.3 -1\nend\n"
            + $"part back cell=2\n{Whole}  fused half 34 2 3 0 -1 -0.3\n  fused half 34 2 3 0 -0.3 1\nend\n");
        // The meshes are built straight from the description, as low, front and back have no entry
        // in the names and BodyBuilder would refuse them.
        var meshes = Description.Read(folder).Parts.ConvertAll(part => new MeshBuilder([]).Build(part, Detail.Named("small"))[0]);
        Assert.All(meshes, mesh => Assert.Equal(0, mesh.OpenEdges()));
        var others = meshes[1].Positions.Concat(meshes[2].Positions).ToList();
        // Corners on the plane that parts low from the other two: it goes through (34, 2, 3) with
        // the normal (0, 1, 0.3).
        var border = meshes[0].Positions.Where(p => MathF.Abs(p.Y - 2 + (0.3f * (p.Z - 3))) < 0.01f).ToList();
        Assert.True(border.Count > 20);
        // Each part is meshed by itself, so corners match only if all of them place the border by
        // the same rule. Where three parts meet, the partner may be in either of the others.
        Assert.All(border, place => Assert.True(others.Min(other => Vector3.Distance(other, place)) < 0.001f));
    }

    [Fact]
    public void The_whole_that_stands_in_for_bones_while_they_are_cut_reaches_as_far_as_they_do()
    {
        const string Whole = "  ball 60 0 0 20\n  tube 60 0 0 9; 60 60 0 9\n";
        File.WriteAllText(Path.Combine(folder, "names.csv"), """
            part,name,set,system,layer,region,chinese,english,group
            stick,KuanGu_QiaGu_*,GG,骨骼,1,pelvis,髂骨,Ilium,KuanGu_*
            ball,KuanGu_ChiGu_*,GG,骨骼,1,pelvis,耻骨,Pubis,KuanGu_*
            """);
        File.WriteAllText(Path.Combine(folder, "groups.csv"), "name,chinese,english\nKuanGu_*,髋骨,Hip bone\n");
        var (parts, _) = BuildFrom($"part stick sides cell=2\n{Whole}  fused half 60 30 0 0 1 0\nend\npart ball sides cell=2\n{Whole}  fused half 60 30 0 0 -1 0\nend\n");
        // The whole is a part of its own named after the group, and its members are known by
        // Naming.Group. Only the left side is looked at.
        var (whole, members) = (parts.Find(part => part.Name == "KuanGu_L")!.Mesh, parts.FindAll(part => part.Naming.Group == "KuanGu_L"));
        Assert.Equal(2, members.Count);
        // Compared without a tolerance, so the whole has to end in exactly the same places as its
        // bones.
        Assert.Equal((members.Min(part => part.Mesh.Bounds.Min.Y), members.Max(part => part.Mesh.Bounds.Max.Y)), (whole.Bounds.Min.Y, whole.Bounds.Max.Y));
        // The sum fits only if the bones neither overlap nor leave a gap at the cut through y =
        // 30.
        Assert.Equal(members.Sum(part => part.Mesh.Volume), whole.Volume, 0.1f);
    }

    [Fact]
    public void The_border_of_a_paint_is_round_on_a_flat_face_of_coarse_triangles()
    {
        var (parts, _) = BuildFrom("part stick sides\n  ball 90 0 0 9\nend\npart ball cell=2 fine=0.2\n  block 0 0 0 30 30 10\n  paint pupil ball 0 0 10 12 edge=0.4\nend");
        var mesh = parts[2].Mesh;
        // Triangles across which the red changes clearly are those that the border of the paint
        // runs through.
        var blended = mesh.Triangles.Chunk(3).Where(t => t.Max(v => mesh.Colours[v].X) - t.Min(v => mesh.Colours[v].X) > 0.3f).SelectMany(t => t).ToList();
        Assert.NotEmpty(blended);
        // The block's cells are 2 mm wide, so border triangles left at that size would stray
        // farther than 0.8 from the circle of radius 12. They have to be divided finely along it.
        Assert.All(blended, v => Assert.Equal(12, Vector3.Distance(mesh.Positions[v], new Vector3(0, 0, 10)), 0.8f));
    }

    [Fact]
    public void A_pull_outside_of_any_part_moves_all_that_lies_around_it_on_both_sides()
    {
        const string Body = "part stick sides tissue=artery\n  tube 40 0 0 2; 40 100 0 2\nend\npart ball cell=2\n  block 0 0 0 50 20 10\nend\narea end of=ball\n  ball 50 0 0 25\nend\n";
        var (parts, _) = BuildFrom("pull 50 0 0 60 20 0 0\n" + Body);
        // The middle of the pull is at the block's end, which therefore moves the full 20 mm, from
        // 50 to 70. The other side mirrors it, and the height of 20 stays.
        Assert.Equal(70, parts[2].Mesh.Bounds.Max.X, 1f);
        Assert.Equal(-70, parts[2].Mesh.Bounds.Min.X, 1f);
        Assert.Equal(20, parts[2].Mesh.Bounds.Max.Y, 1f);
        // The vessel bends along with the block that it lies in, and its far end stays.
        Assert.Equal(59.5f, parts[0].Mesh.Bounds.Max.X, 1.5f);
        // The far end is 100 mm away from the pull, beyond its reach of 60, so it keeps its side
        // at 40 - 2.
        Assert.Equal(38, parts[0].Mesh.Bounds.Min.X, 0.5f);
        // Unmoved, the area would end at 50 + 25 = 75; moved along with the block it reaches about
        // 95 and holds 90.
        Assert.True(Description.Read(folder).Areas["end"].Zones.Values.Single().Distance(new Vector3(90, 0, 0), Vector3.UnitX) < 0);
    }

    [Fact]
    public void A_pull_can_move_the_left_one_of_two_sides_alone()
    {
        var (parts, _) = BuildFrom("pull 50 0 0 40 0 -10 0 left of=stick,ball\npart stick sides\n  ball 50 0 0 9\nend\npart ball cell=2\n  block 0 0 0 60 12 12\nend\n");
        // On the left the ball of radius 9 sinks by 10 to -19 and the block from -12 to -22, while
        // the right one stays at -9.
        Assert.Equal([-19, -9, -22], parts.Select(part => MathF.Round(part.Mesh.Bounds.Min.Y)), (lowest, built) => MathF.Abs(lowest - built) < 2);
        Assert.Equal(-12, parts[2].Mesh.Positions.Where(place => place.X < 0).Min(place => place.Y), 0.5f);
    }

    [Fact]
    public void To_stand_bones_turn_as_they_are_and_what_lies_between_them_goes_along()
    {
        const string Body = """
            part stick sides cell=2
              tube 100 1200 0 8; 100 1300 0 8
            end
            part ball tissue=muscle cell=2
              block 0 1250 0 112 12 12
            end
            area end of=ball
              ball 112 1250 0 14
            end

            """;
        // The bone turns by 10 degrees about its own middle and sinks by 30, while the ball around
        // the origin of x holds the middle of the muscle in place.
        const string Stands = "stand of=stick at=100,1250,0 turn=0,0,10 move=0,-30,0\nend\nstand\n  ball 0 1250 0 20\nend\n";
        var (described, _) = BuildFrom(Body);
        var (standing, _) = BuildFrom(Body + Stands);
        // Positions are compared by index, so both builds have to give the same corners in the
        // same order. Unchanged distances from the first corner show that the bone was turned and
        // moved but not bent.
        foreach (var (before, after) in described.Zip(standing).Take(2))
            Assert.All(before.Mesh.Positions.Zip(after.Mesh.Positions), pair => Assert.Equal(Vector3.Distance(pair.First, before.Mesh.Positions[0]), Vector3.Distance(pair.Second, after.Mesh.Positions[0]), 0.01f));
        Assert.Equal(100, standing[0].Centre.X, 1f);
        Assert.Equal(-100, standing[1].Centre.X, 1f);
        Assert.Equal(1220, standing[1].Centre.Y, 1f);

        // How far each corner of the muscle rose, grouped by its distance from the middle: 0 holds
        // those up to about 25 mm, 2 those from about 75 to 125. The first should hardly move, the
        // others sink with the bones.
        var ways = described[2].Mesh.Positions.Zip(standing[2].Mesh.Positions, (before, after) => (before.X, Way: after.Y - before.Y)).ToLookup(way => MathF.Round(MathF.Abs(way.X) / 50), way => way.Way);
        Assert.All(ways[0], way => Assert.InRange(way, -9, 1));
        Assert.All(ways[2], way => Assert.InRange(way, -38, -15));

        // Who asks the description finds the parts where they were built.
        var body = Description.Read(folder);
        Part there = body.Described.Parts[^1], here = body.Parts[^1];
        // A corner has to lie as deep in the moved shape as it did in the described one, or meshes
        // and questions about the body would disagree.
        Assert.All(described[2].Mesh.Positions.Zip(standing[2].Mesh.Positions), way => Assert.Equal(there.Shape.Distance(way.First), here.Shape.Distance(way.Second), 0.1f));
        // The area's ball has a radius of 14 and sinks with the bone from 1250 to about 1220, so
        // its middle should be roughly 14 deep there.
        Assert.InRange(body.Areas["end"].Zones.Values.Single().Distance(new Vector3(112, 1220, 0), Vector3.UnitX), -20, -5);

        // Views speak of heights as they are described, too.
        Assert.Equal(["GuGu_L", "GuGu_R", "WeiGu"], new PartList(BodyCatalogue.Of("", standing, []).Parts).Pick("height=1180..1320").Select(part => part.Name));
    }

    [Fact]
    public void Holes_are_closed_also_where_they_touch()
    {
        var (mesh, _) = Mesher.Build(new Ball(default, new Vector3(10), 2), 2);
        // Every fifth triangle is taken out. Some of these gaps share a corner, where the way
        // around one hole could be mistaken for that around the next.
        mesh.Triangles = [.. mesh.Triangles.Chunk(3).Where((_, i) => i % 5 > 0).SelectMany(t => t)];
        Assert.NotEqual(0, mesh.OpenEdges());
        // Only triangles come back, so holes are closed between corners that are there already.
        mesh.Triangles = Holes.Closed(mesh.Triangles, mesh.Positions.Length);
        Assert.Equal(0, mesh.OpenEdges());
    }

    [Theory]
    [InlineData("part x\n  ball 1 2\nend", "fault.body line 2")]
    [InlineData("part x\n  cube 1 2 3 4\nend", "fault.body line 2")]
    [InlineData("part x\n  ball 0 0 0 5\nend", "'x'")]
    [InlineData("part x\n  ball 0 0 0 5\nend\nend\npart y\nend", "fault.body line 4")]
    [InlineData("part x\n  group\n  ball 0 0 0 5\nend\npart y\nend", "fault.body line 1")]
    [InlineData("part x\nend\npart y\n  ball 0 0 0 5", "fault.body line 3")]
    [InlineData("part x\nend\npart ball\nend", "test.body line 4: the part 'ball' is there twice")]
    [InlineData("shape x\nend\nshape x\nend", "fault.body line 3: there is a shape 'x' in fault.body already")]
    [InlineData("area a of=x\nend\narea b of=y\nend", "fault.body line 3: of= wants")]   // beside that of line 1
    public void A_fault_names_its_place(string text, string place)
    {
        File.WriteAllText(Path.Combine(folder, "fault.body"), text);
        Assert.Contains(place, Assert.Throws<InvalidDataException>(Build).Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// A block is given by half its size, so the length is halved; an odd one would lose a
    /// millimetre.
    /// </summary>
    private void Describe(int length) => File.WriteAllText(Path.Combine(folder, "test.body"), $"""
        part stick sides cell=2
          block 100 855 0 10 {length / 2} 10
        end
        part ball cell=2
          ball 0 835 40 10
        end
        """);

    private List<BuiltPart> Build() => new BodyBuilder(folder, Detail.Named("small"), Path.Combine(folder, "cache")).Build();

    /// <summary>
    /// The warnings are copied after Build has returned, as the parts of a tuple are worked out
    /// from left to right. The text stays in test.body, so a test can read the same description
    /// afterwards.
    /// </summary>
    private (List<BuiltPart> Parts, List<string> Warnings) BuildFrom(string text)
    {
        File.WriteAllText(Path.Combine(folder, "test.body"), text);
        var listener = new Listener();
        return (new BodyBuilder(folder, Detail.Named("small"), Path.Combine(folder, "cache"), listener).Build(), [.. listener.Warnings]);
    }

    /// <summary>
    /// Sorted, because the order in which a folder lists its files isn't promised and the times are
    /// compared one by one.
    /// </summary>
    private string[] Kept() => [.. Directory.GetFiles(Path.Combine(folder, "cache", "small")).Order()];

    /// <summary>
    /// Takes each report at once, on the thread that makes it, so the warnings are complete when
    /// Build returns. Progress&lt;T&gt; would pass them on and could deliver some later.
    /// </summary>
    private sealed class Listener : IProgress<BodyProgress>
    {
        public ConcurrentBag<string> Warnings { get; } = [];

        public void Report(BodyProgress value)
        {
            foreach (var warning in value.Warnings) Warnings.Add(warning);
        }
    }
}
