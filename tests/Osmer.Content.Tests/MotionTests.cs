/*
 * Poses the body at moments of its clips and checks in millimetres how feet, hands, muscles,
 * tendons and skin behave. The content folder is loaded once into All, from which the tests take
 * skeleton, movements, exercises and clips. Several tests lay a strand or a row of points around a
 * joint centre at rest, take the pose at the end of a movement, and compare the outcome with rest
 * points carried by their bones. Others measure muscle films and borders on small pieces of skin
 * or cloth, or the ranges read from clips.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Osmer.Content.Body;
using Osmer.Content.Motion;

namespace Osmer.Content.Tests;

public class MotionTests
{
    private static readonly Animations All = new(Content());

    [Fact]
    public void In_walking_a_foot_is_always_on_the_ground_and_glides_back_evenly()
    {
        const int Steps = 96;
        var walk = All.Analyses.Select(analysis => analysis.Clip).OfType<Gait>().Single();
        var ground = new Pose(All.Body.Skeleton).Soles.Min(point => point.Y);
        var soles = Enumerable.Range(0, Steps + 1).Select(step => walk.At(walk.Length * step / Steps).Soles).ToList();
        Assert.All(soles, points => Assert.Equal(ground, points.Min(point => point.Y), 0.1));

        // While the weight passes from one point to another, neither bears it for the whole step.
        var glides = soles.Zip(soles.Skip(1)).Where(pair => Lowest(pair.First) == Lowest(pair.Second))
            .Select(pair => pair.First[Lowest(pair.First)].Z - pair.Second[Lowest(pair.First)].Z).ToList();
        // A glide is the way of the bearing point towards -Z in one step; pairs in which the
        // lowest point changes are left out. The average times 96 is the way over a whole cycle:
        // 13.5 mm a step would make 1296 mm.
        Assert.InRange(glides.Average() * Steps, 1000, 1600);
        Assert.All(glides, glide => Assert.Equal(glides.Average(), glide, 1.0));

        static int Lowest(Vector3[] points) => points.Index().MinBy(point => point.Item.Y).Index;
    }

    [Fact]
    public void A_muscle_keeps_its_ends_on_its_bones_and_swells_as_it_shortens()
    {
        var skeleton = All.Body.Skeleton;
        var (upper, lower) = (skeleton["shoulder_R"], skeleton["elbow_R"]);
        var elbow = skeleton.Joints[lower].Centre;
        Vector3 origin = elbow + new Vector3(0, 250, 25), insertion = elbow + new Vector3(0, -50, 15);
        var strand = new Strand(skeleton, [(origin, 1), (elbow + new Vector3(0, 40, 25), 1), (insertion, 0)], 300, upper, lower);
        // Taken by its place in the list, so the test rests on the order of the movements. The
        // first must shorten this strand and leave the upper arm at rest, because the origin is
        // compared below with its unmoved place.
        var bent = All.Movements[0].Clip.At(All.Movements[0].End);

        var slices = strand.At(bent);

        Assert.Equal(0, Vector3.Distance(origin, slices[0].Place), 1.0);
        Assert.Equal(0, Vector3.Distance(Vector3.Transform(insertion, bent[lower]), slices[^1].Place), 3.0);
        Assert.InRange(slices[slices.Length / 2].Across, 1.1f, 1.5f);
    }

    [Theory]
    [InlineData("patella_R", 0)]
    [InlineData("hip_R", 2)]
    public void A_named_mover_that_hangs_on_one_bone_is_a_fault_in_both_ways_of_its_joint(string insertion, int faults)
    {
        var skeleton = All.Body.Skeleton;
        var (thigh, name) = (skeleton["hip_R"], All.Body.NamesOf("vastus_lateralis", 'R').Single());
        var knee = skeleton.Joints[skeleton["patella_R"]].Centre;
        // With patella_R the strand spans the knee. With hip_R both its ends belong to the thigh,
        // so bending the knee cannot change its length, and a fault is expected for each way of
        // the joint.
        var strand = new Strand(skeleton, [(knee + new Vector3(0, 300, 30), 1), (knee + new Vector3(0, 60, 45), 1), (knee + new Vector3(0, 0, 40), 0)], 300, thigh, skeleton[insertion]) { Name = name };
        var muscle = new RiggedPart(new(new(name, MovingBody.MuscleSet, null, "", 1, "", "", ""), "muscle", new Mesh())) { Strands = [strand] };

        Assert.Equal(faults, MuscleRoles.FindFaults(All, [muscle], _ => []).Count);
    }

    [Fact]
    public void A_turned_forearm_winds_no_muscle_around_its_bones()
    {
        var skeleton = All.Body.Skeleton;
        var (upper, lower) = (skeleton["shoulder_R"], skeleton["forearm_R"]);
        var head = skeleton.Joints[lower].Centre;
        Vector3 origin = head + new Vector3(45, 25, 0), insertion = head + new Vector3(-18, -90, 4);
        var strand = new Strand(skeleton, [(origin, 1), (head + new Vector3(10, -30, 22), 1), (insertion, 0)], 140, upper, lower);
        var pronation = All.Movements.Single(movement => movement.Name.English == "Pronation of the forearm");
        var turned = pronation.Clip.At(pronation.End);

        var slices = strand.At(turned);

        Assert.Equal(0, Vector3.Distance(Vector3.Transform(insertion, turned[lower]), slices[^1].Place), 3.0);
        // At rest the insertion lies 18 mm below head.X. The turn must bring it across, and the
        // strand must follow on the origin's side; one wound around the bones would swing below
        // head.X.
        Assert.All(slices, slice => Assert.InRange(slice.Place.X, head.X, origin.X + 10));
        Assert.InRange(strand.Length(turned), 0.7f, 1);
    }

    /// <summary>A slip whose own end counted as the insertion would fly with the limb, and tear the muscle.</summary>
    [Fact]
    public void Where_a_muscle_begins_no_piece_of_it_bends_with_the_insertion()
    {
        var body = All.Body;
        var moved = All.Movements.SelectMany(movement => movement.Roles.SelectMany(role => role)).ToHashSet();
        var muscles = body.Described.Values.Where(part => part is { Tissue: "muscle", Sides: true } && body.NamesOf(part.Name, 'R').Any(moved.Contains)
            && !body.Sheets.Contains(part.Name) && !body.Walls.ContainsKey(part.Name) && !body.Fans.ContainsKey(part.Name)).ToList();
        // The loop would pass without checking anything if the filter let no muscle through.
        Assert.True(muscles.Count > 30);

        foreach (var muscle in muscles)
        {
            Vector3[] ends = [.. muscle.Shape.Ends];
            // The first end is where the muscle begins, the second its insertion. An end with
            // Along above 0.9 is wrong if it lies less than half as far from the first as from the
            // second: 20 mm against 100 mm is wrong, 60 against 100 is not. A null from FibreAt
            // would not match.
            var wrong = ends.Where(end => muscle.Shape.FibreAt(end) is { Along: > 0.9f } && Vector3.Distance(end, ends[0]) < Vector3.Distance(end, ends[1]) / 2);
            Assert.False(wrong.Any(), $"{muscle.Name} at {string.Join(", ", wrong)}");
        }
    }

    /// <summary>Palm and fingers lie on the floor while the hips rise: their joints have the flesh of a hand below them.</summary>
    [Theory]
    [InlineData("bridge")]
    [InlineData("floor_bridge")]
    public void Who_lies_on_the_back_keeps_the_hands_on_the_mat(string name)
    {
        const int Moments = 12;
        var skeleton = All.Body.Skeleton;
        var clip = Clip.ReadAll(Path.Combine(All.Body.Folder, "clips.text"), skeleton)[name];
        // Thirteen poses, with both ends of the clip. The heights are those of joint centres above
        // Y = 0: under 5 mm the hand would sink into the floor, over 32 mm it would lift off.
        foreach (var pose in Enumerable.Range(0, Moments + 1).Select(moment => clip.At(clip.Length * moment / Moments)))
            Assert.All((string[])["wrist_R", "middle_R", "middle_end_R"], joint => Assert.InRange(Vector3.Transform(skeleton.Joints[skeleton[joint]].Centre, pose[skeleton[joint]]).Y, 5, 32));
    }

    [Fact]
    public void Who_squats_with_the_feet_apart_keeps_both_flat_on_the_ground_where_they_stand()
    {
        const int Moments = 16;
        var clip = All.Exercises.Select(exercise => exercise.Animation.Clip).OfType<WideClip>().Single();
        // The rest pose gives the height of the ground, the first moment the places where the feet
        // stand. Soles are compared by index, so their order must be the same in every pose.
        Vector3[] rest = new Pose(All.Body.Skeleton).Soles, first = clip.At(0).Soles;
        Assert.All(first.Zip(rest), sole => Assert.True(MathF.Abs(sole.First.X) > MathF.Abs(sole.Second.X) + 50));
        foreach (var soles in Enumerable.Range(0, Moments + 1).Select(moment => clip.At(clip.Length * moment / Moments).Soles))
        {
            Assert.All(soles.Zip(first), sole => Assert.Equal(0, Vector3.Distance(sole.First, sole.Second), 0.1));
            Assert.All(soles.Zip(rest), sole => Assert.Equal(sole.Second.Y, sole.First.Y, 0.1));
        }
    }

    [Fact]
    public void What_lies_before_a_joint_is_stretched_as_the_limb_goes_back()
    {
        var skeleton = All.Body.Skeleton;
        var (pelvis, thigh) = (skeleton["pelvis"], skeleton["hip_R"]);
        var hip = skeleton.Joints[thigh].Centre;
        // The points arch over the front of the hip: Z rises from -20 to 39 near the joint and
        // falls to -8. A straight line between the ends would pass about 12 mm behind the centre
        // and would not be stretched.
        List<(Vector3 Place, float Flesh)> line = [(hip + new Vector3(-16, 112, -20), 1), (hip + new Vector3(-4, 48, 20), 1), (hip + new Vector3(-6, 10, 39), 1), (hip + new Vector3(-8, -18, 28), 1), (hip + new Vector3(-12, -54, -8), 0)];
        var extension = All.Movements.Single(movement => movement.Name.English == "Hip extension");

        var strand = new Strand(skeleton, line, 210, pelvis, thigh, new() { IsFirm = true });

        Assert.InRange(strand.Length(extension.Clip.At(extension.End)), 1.01f, 1.06f);
    }

    [Fact]
    public void What_is_wrapped_around_a_bone_winds_up_with_it_and_never_enters_it()
    {
        const float Radius = 15;
        var skeleton = All.Body.Skeleton;
        var (upper, lower) = (skeleton["elbow_R"], skeleton["forearm_R"]);
        var (head, axis) = (skeleton.Joints[lower].Centre, Vector3.Normalize(skeleton.Joints[lower].Axes["pronation"]));
        // A screw of fifteen points, each 3 mm farther along the axis and 0.2 rad farther around
        // it. The last lies 42 mm along and 2.8 rad, about 160°, around.
        var line = Enumerable.Range(0, 15).Select(i => (head + axis * (3 * i) + new Vector3(-Radius * MathF.Sin(i * 0.2f), 0, -Radius * MathF.Cos(i * 0.2f)), 1f)).ToList();
        var pronation = All.Movements.Single(movement => movement.Name.English == "Pronation of the forearm");
        var turned = pronation.Clip.At(pronation.End);

        var strand = new Strand(skeleton, line, 60, upper, lower, new() { Winds = true });

        Assert.InRange(strand.Length(turned), 1.2f, 1.8f);
        // As the axis has unit length, the length of the cross product is the distance from it.
        // Head and axis are taken at rest, so the movement must leave both in place.
        Assert.All(strand.At(turned), slice => Assert.InRange(Vector3.Cross(slice.Place - head, axis).Length(), Radius - 1, Radius + 1));
    }

    [Fact]
    public void The_wall_of_the_belly_bends_without_a_crease()
    {
        const int Steps = 30;
        var skeleton = All.Body.Skeleton;
        var (lower, upper) = (skeleton["pelvis"], skeleton["chest"]);
        Vector3 pubis = new(0, 880, 100), ribs = new(0, 1200, 100);
        var holds = new Holds(skeleton, new[] { (Joint: lower, Place: pubis), (Joint: upper, Place: ribs) }.ToLookup(bone => bone.Joint, bone => new Mesh { Positions = [bone.Place], Triangles = [0, 0, 0] }));
        var flexion = All.Movements.Single(movement => movement.Name.English == "Flexion of the spine");
        var bent = flexion.Clip.At(flexion.End);

        Vector3[] wall = [.. Enumerable.Range(0, Steps + 1).Select(step => Moved(Vector3.Lerp(pubis, ribs, (float)step / Steps)))];

        Assert.Equal(0, Vector3.Distance(Vector3.Transform(pubis, bent[lower]), wall[0]), 0.1);
        Assert.Equal(0, Vector3.Distance(Vector3.Transform(ribs, bent[upper]), wall[^1]), 0.1);
        Vector3[] ways = [.. wall.Zip(wall.Skip(1), (from, to) => Vector3.Normalize(to - from))];
        // The dot product of two unit directions is the cosine of the turn between them.
        // Neighbouring pieces, 10.7 mm long at rest, may turn by 12° at most; 1.001 leaves room
        // for rounding.
        Assert.All(ways.Zip(ways.Skip(1), Vector3.Dot), turn => Assert.InRange(turn, MathF.Cos(12 * MathF.PI / 180), 1.001f));

        // Adds up the place as each bone would move it, weighted by share. Shares that did not sum
        // to 1 would shift the result towards or away from the zero point.
        Vector3 Moved(Vector3 place) => holds.Across(place, lower, upper).Aggregate(Vector3.Zero, (sum, pull) => sum + Vector3.Transform(place, bent[pull.Bone]) * pull.Share);
    }

    [Fact]
    public void Long_tendons_run_over_the_bones_and_end_on_one()
    {
        var bones = All.Body.Described.Values.Where(part => part.Tissue == "bone").ToList();
        var tendons = All.Body.Described.Values.Where(part => part.Tails is not null).SelectMany(part => part.Tails!.Strips!.Select(rows => (part.Name, Depths: rows.Select(Depth).ToList(), Rows: rows))).ToList();

        // Assert.All passes on an empty list, so a lack of tendons has to be caught here.
        Assert.NotEmpty(tendons);
        Assert.All(tendons, tendon => Assert.True(tendon.Depths.Max() < 1.5f, $"{tendon.Name} runs {tendon.Depths.Max():0.0} mm deep in a bone at {string.Join(' ', tendon.Rows[tendon.Depths.IndexOf(tendon.Depths.Max())])}"));
        // One ends in the sheet of the palm.
        Assert.All(tendons.Where(tendon => tendon.Name != "palmaris_longus"), tendon => Assert.True(tendon.Depths[^1] > -4, $"{tendon.Name} ends {-tendon.Depths[^1]:0.0} mm off its bone"));

        // How deep its surface lies in a bone, above zero, or how far from it.
        float Depth(float[] row)
        {
            // Bones whose bounds are 10 mm or more away are not measured, and 10 is used if none
            // is near. With row[4] = 2, a bone 1.2 mm away gives 0.8 and passes, while a place 1
            // mm inside gives 3 and fails. A last row 5 mm away gives -3, which still counts as
            // ending on the bone.
            var place = new Vector3(row[0], row[1], row[2]);
            return row[4] - bones.Where(bone => bone.Shape.Bounds.Away(place) < 10).Select(bone => bone.Shape.Distance(place)).DefaultIfEmpty(10).Min();
        }
    }

    [Fact]
    public void Behind_a_bent_knee_the_skin_is_not_pinched_into_the_joint()
    {
        const float Behind = 45;
        var skeleton = All.Body.Skeleton;
        var (thigh, shank) = (skeleton["hip_L"], skeleton["knee_L"]);
        var knee = skeleton.Joints[shank].Centre;
        // Thirty-one places, from 150 mm below the knee to 150 mm above it. The middle one starts
        // exactly 45 mm from the centre, so the final check allows it no loss of distance.
        Vector3[] places = [.. Enumerable.Range(-15, 31).Select(i => knee + new Vector3(0, i * 10, -Behind))];
        var skin = new Mesh { Positions = places, Normals = [.. places.Select(_ => -Vector3.UnitZ)], Triangles = [] };
        var squat = All.Exercises.Select(exercise => exercise.Animation.Clip).OfType<WideClip>().Single();

        var follows = new SkinBinder(skeleton, new Pose(skeleton), [(thigh, Bone(300)), (shank, Bone(-300))], [skin]).Bind(skin);

        var deepest = squat.At(squat.Length / 2);
        var joint = Vector3.Transform(knee, deepest[shank]);
        var bent = places.Zip(follows, (place, pulls) => pulls.Aggregate(Vector3.Zero, (sum, pull) => sum + Vector3.Transform(place, deepest[pull.Bone]) * pull.Share));
        Assert.All(bent, place => Assert.True(Vector3.Distance(place, joint) > Behind));

        BoneCloud Bone(float length) => new([new Mesh { Positions = [knee, knee + new Vector3(0, length, 0), knee + new Vector3(5, length, 0)], Triangles = [0, 1, 2] }]);
    }

    [Fact]
    public void On_a_slim_person_the_outermost_muscle_shines_through_the_skin_but_not_through_hair()
    {
        Part trapezius = All.Body.Parts["trapezius_upper"], splenius = All.Body.Parts["splenius"];
        // A piece of the nape so deep in the described body that the muscle below is nearer.
        Vector3[] places = [.. new[] { (5, 1460), (35, 1460), (5, 1502), (35, 1502) }.Select(corner => new Vector3(corner.Item1, corner.Item2, -200))];
        // Moves a corner forward by 1 mm at a time until the splenius is at least 1 mm nearer than
        // the trapezius, or Z reaches 0. With distances of 4 and 3 it goes on, since 4 > 2; with 2
        // and 3 it stops.
        for (var i = 0; i < places.Length; i++)
            while (places[i].Z < 0 && splenius.Shape.Distance(places[i]) > trapezius.Shape.Distance(places[i]) - 1) places[i].Z++;
        Vector3[] outward = [.. places.Select(_ => -Vector3.UnitZ)];
        var skin = new Mesh { Positions = places, Normals = outward, Colours = outward, Triangles = [0, 1, 2, 1, 3, 2] };

        // Both muscles are offered at each corner, the outer one first. The trapezius has to win
        // although the splenius is nearer, so nearness alone must not decide.
        var onSkin = new MuscleMasks(skin, places, outward, [.. Enumerable.Repeat<Part[]>([trapezius, splenius], places.Length)], new int[places.Length]);
        var films = onSkin.Cut([new(trapezius, 0, false, []), new(splenius, 0, false, [])]);
        Assert.NotEmpty(films[0].Triangles);
        Assert.Empty(films[1].Triangles);
        Assert.Empty(new MuscleMasks(skin, places, outward, [[], [], [], []], new int[places.Length]).Cut([new(trapezius, 0, false, [])])[0].Triangles);
    }

    [Fact]
    public void Two_heads_of_a_muscle_shine_through_without_a_bare_strip_between_them()
    {
        const int Side = 9, Cell = 8;
        Part[] heads = [All.Body.Parts["gluteus_maximus_upper"], All.Body.Parts["gluteus_maximus_lower"]];
        // A piece of cloth behind the buttock, over the border of its two parts. A seam of its picture, where vertices lie twice, parts a narrow strip from it.
        Vector3[] grid = [.. Enumerable.Range(0, Side * Side).Select(i => new Vector3(80 + i % Side * Cell, 859 + i / Side * Cell, -100))];
        Vector3[] places = [.. grid, .. grid];
        Vector3[] outward = [.. places.Select(_ => -Vector3.UnitZ)];
        // The last column of cells uses the second copy of the grid. Cell 6 has vertices 6 and 7
        // on its lower edge, cell 7 has 88 and 89: vertices 7 and 88 share a place but no index,
        // so the strip is joined to the rest by position alone.
        var corners = Enumerable.Range(0, grid.Length - Side).Where(i => i % Side < Side - 1).Select(i => i % Side < Side - 2 ? i : i + grid.Length);
        var cloth = new Mesh { Positions = places, Normals = outward, Colours = outward, Triangles = [.. corners.SelectMany(i => new[] { i, i + Side, i + 1, i + 1, i + Side, i + Side + 1 })] };

        var masks = new MuscleMasks(cloth, places, outward, [.. Enumerable.Repeat(heads, places.Length)], new int[places.Length]);
        var films = masks.Cut([new(heads[0], 0, false, [heads[1]]), new(heads[1], 0, false, [heads[0]])]);
        Assert.DoesNotContain(0, films.Select(film => film.Triangles.Length));
        var covered = films.SelectMany(film => film.Triangles.Select(corner => film.Positions[corner])).ToList();
        Assert.DoesNotContain(places, place => covered.TrueForAll(other => Vector3.Distance(place, other) > 2));
    }

    [Fact]
    public void A_torn_border_on_coarse_cloth_becomes_a_straight_one()
    {
        const int Side = 9, Cell = 20, Reach = 15;
        Vector3[] places = [.. Enumerable.Range(0, Side * Side).Select(i => new Vector3(i % Side * Cell, i / Side * Cell, 0))];
        var corners = Enumerable.Range(0, places.Length - Side).Where(i => i % Side < Side - 1);
        var cloth = new Mesh { Positions = places, Normals = [.. places.Select(_ => Vector3.UnitZ)], Triangles = [.. corners.SelectMany(i => new[] { i, i + 1, i + Side, i + 1, i + Side + 1, i + Side })] };
        var finer = new FinerSurface(cloth, 5);
        // Each edge of 20 mm becomes four of 5 mm, so the outline counts 4 sides × 8 cells × 4 =
        // 128 open edges. A crack within the surface would raise the number.
        Assert.Equal(4 * (Side - 1) * 4, finer.Mesh.OpenEdges());

        // Teeth of ten millimetres around the middle line
        const float Middle = (Side - 1) * Cell / 2;
        // Positive values are inside. With vertices 5 mm apart, X % 10 is 0 or 5 by turns, so the
        // border jumps between Y = 85 and Y = 75; at Y = 80 the values alternate between 5 and -5.
        var evened = finer.Evened(Array.ConvertAll(finer.Mesh.Positions, place => Math.Clamp(Middle + (place.X % 10 < 5 ? 5 : -5) - place.Y, -8, 8)), Reach);
        var inside = finer.Mesh.Positions.Where((place, v) => evened[v] > 0 && place.X is > Reach and < (Side - 1) * Cell - Reach).ToList();
        // Together with the next check this leaves Y = 80 as the one row where the border may
        // still vary: rows up to 75 must be inside and those from 85 outside. Strips of 15 mm
        // along the left and right sides are not judged.
        Assert.InRange(inside.Max(place => place.Y), Middle - 5, Middle + 2.5f);
        Assert.DoesNotContain(finer.Mesh.Positions.Where((_, v) => evened[v] <= 0), place => place.Y < Middle - 2.5f && place.X is > Reach and < (Side - 1) * Cell - Reach);
    }

    [Fact]
    public void Ranges_are_read_from_the_clips_and_stages_follow_each_other()
    {
        // Analyses, children and movements are picked by position here, so an entry put before
        // them in the content changes what is tested.
        var rising = All.Analyses[0].Children[1];
        Assert.Equal((2, 4), (rising.Start, rising.End));
        Assert.Equal("Flexion 0°–112°", Range(rising.Children[1]));
        Assert.Equal("Extension 0°–50°", Range(All.Movements.Single(movement => movement.Name.English == "Shoulder extension")));
        Assert.Equal("Supination 75° to pronation 75°", Range(All.Movements[2]));

        static string Range(Animation animation) => animation.Angle!.Range(animation.Clip, animation.Start, animation.End).English;
    }

    /// <summary>
    /// Without an argument, source is the path of the calling source file, so the working directory
    /// does not matter. The file name counts as a level: the three steps up leave the file, its
    /// project folder and the tests folder.
    /// </summary>
    private static string Content([CallerFilePath] string source = "") => Path.GetFullPath("../../../content", source);
}
