/*
 * Checks how the organs and bones of his and her pelvis lie to one another, by distances, angles
 * and diameters. PartsOf picks the set of parts, and the tests sample their signed distances,
 * negative inside, mostly through MedianOf in the plane X = 0 and SideWallsOf along lines from the
 * middle to the left. Shapes are always asked at places of the description; where her real form
 * matters, Measured moves the places found afterwards. Other tests use the vertices of built
 * meshes. Y points up and Z to the front, in millimetres.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Figures;
using Osmer.Engine;

namespace Osmer.Content.Tests;

/// <summary>Both pelves as their doctors know them: what lies on what, and the angles between the organs. Heights are those of the description.</summary>
public class PelvisTests
{
    /// <summary>What lies no further apart touches, for most faces are oblique and soft parts leave a little room between them.</summary>
    private const float Touch = 3;

    /// <summary>
    /// Spacing of the grid in MedianOf and least advance of a line in SideWalls. Half of it would
    /// make MedianOf ask four times as many places.
    /// </summary>
    private const float Step = 0.5f;

    private static readonly string Woman = Path.Combine(SampleContentTests.Root(), "content", "figures", "woman");

    /// <summary>
    /// Built once, on first use, and shared by the tests. ToDictionary throws if two parts have the
    /// same name.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Part>> Hers = new(() =>
        Figure.PartsOf(Description.Read(Path.Combine(SampleContentTests.Root(), "content", "body")), Woman).ToDictionary(part => part.Name));

    /// <summary>
    /// Takes a place of the description to where it lies in her figure.
    /// </summary>
    private static readonly Lazy<Reshaping> HerMeasures = new(() => Figure.MeasuresOf(Woman));

    [Theory]
    [InlineData("her", "female_bladder", "vagina", 850, 860)]
    [InlineData("her", "female_urethra", "vagina", 812, 842)]
    [InlineData("her", "vagina", "rectum", 846, 878)]
    [InlineData("her", "vagina", "perineal_body", 812, 824)]
    [InlineData("his", "corpus_spongiosum", "perineal_body", 810, 814)]
    [InlineData("his", "perineal_body", "anal_sphincter", 814, 824)]
    [InlineData("his", "anal_canal", "puborectalis", 836, 842)]
    [InlineData("his", "prostate", "rectum", 844, 852)]
    [InlineData("his", "peritoneum", "rectum", 874, 900)] // down into the pouch behind the bladder
    public void In_the_median_plane_one_organ_lies_on_the_next(string whose, string front, string back, float lowest, float highest)
    {
        // One gap for each level, 2 mm apart, so that the message shows where along the contact
        // the organs part.
        List<float> gaps = [];
        for (var y = lowest; y <= highest; y += 2)
        {
            // Equal heights make MedianOf return a single row of places.
            var (before, behind) = (MedianOf(whose, front, y, y), MedianOf(whose, back, y, y));
            // From the back face of the front organ to the front face of the one behind: 62 and
            // 60.5 lie 1.5 apart, and an overlap is negative. A missing organ gives NaN, which
            // fails the comparison below and shows in the message.
            gaps.Add(before is [] || behind is [] ? float.NaN : before.Min(place => place.Z) - behind.Max(place => place.Z));
        }

        Assert.True(gaps.TrueForAll(gap => MathF.Abs(gap) <= Touch), $"From {lowest} up they lie apart by {string.Join(' ', gaps)}");
    }

    [Theory]
    [InlineData("her", "perimetrium", "female_bladder")]
    [InlineData("her", "uterosacral_ligament", "cervix")]
    [InlineData("her", "uterosacral_ligament", "female_sacrum")]
    [InlineData("her", "cardinal_ligament", "cervix")]
    [InlineData("her", "uterine_tube", "ovary")]
    [InlineData("her", "ovarian_artery", "suspensory_ligament_of_ovary")]
    [InlineData("her", "left_ureter", "female_bladder")]
    [InlineData("her", "ischiocavernosus", "clitoris")]
    [InlineData("her", "female_bulbospongiosus", "vestibular_bulb")]
    [InlineData("her", "female_bulbospongiosus", "perineal_body")]
    [InlineData("his", "ischiocavernosus", "corpus_cavernosum")]
    [InlineData("his", "bulbospongiosus", "corpus_spongiosum")]
    [InlineData("his", "bulbospongiosus", "perineal_body")]
    [InlineData("his", "superficial_transverse_perineal", "perineal_body")]
    [InlineData("his", "perineal_muscles", "perineal_body")]
    [InlineData("his", "levator_ani", "perineal_body")]
    [InlineData("his", "puborectalis", "pubis")]
    [InlineData("his", "seminal_gland", "bladder")]
    [InlineData("his", "left_ureter", "bladder")]
    [InlineData("his", "epididymis", "testis")]
    public void Two_parts_touch(string whose, string part, string other)
    {
        var parts = PartsOf(whose);
        // The vertices of one part are measured against the exact shape of the other. The nearest
        // decides, and a part that reaches into the other passes with a negative distance.
        var surface = new MeshBuilder([.. parts.Values]).Build(parts[part], Detail.Named("small"))[0].Positions;
        Assert.InRange(surface.Min(parts[other].Shape.Distance), float.MinValue, Touch);
    }

    /// <summary>They are thin sheets against the pubic arch, and without her skin nothing covers them.</summary>
    [Fact]
    public void Nothing_hangs_below_the_muscles_of_her_perineum()
    {
        // Thick is how far the lowest muscle may reach below the perineal muscles, Level how far
        // the other organs may reach below that muscle.
        const float Thick = 8, Level = 1;
        var builder = new MeshBuilder([.. Hers.Value.Values]);
        float Lowest(string part) => builder.Build(Hers.Value[part], Detail.Named("small"))[0].Positions.Min(place => place.Y);

        var floor = Lowest("female_bulbospongiosus");
        Assert.InRange(floor, Lowest("perineal_muscles") - Thick, float.MaxValue);
        Assert.All(["clitoris", "vestibular_bulb", "vagina", "female_urethra", "perineal_body", "ischiocavernosus", "superficial_transverse_perineal"], part => Assert.InRange(Lowest(part), floor - Level, float.MaxValue));
    }

    [Theory]
    [InlineData("her", "cervix perimetrium", 850, 920, "vagina", 800, 900, 80, 90)] // anteverted
    [InlineData("her", "anal_canal", 814, 836, "rectum", 856, 885, 60, 85)] // at rest the bowel bends by 95 to 120 degrees
    [InlineData("his", "anal_canal", 814, 836, "rectum", 856, 885, 60, 85)]
    public void Organs_stand_at_the_angle_of_somebody_at_rest(string whose, string part, float lowest, float highest, string other, float from, float to, float least, float most)
    {
        // Gives the angle of the axis to the forward direction, from -90 to 90 degrees, positive
        // when it rises to the front. Several names parted by spaces count as one body. The
        // heights choose places in the description, which are moved to her form before the angle
        // is taken.
        float Slope(string name, float low, float high)
        {
            // The long axis of what the median plane cuts.
            var places = name.Split(' ').SelectMany(part => MedianOf(whose, part, low, high)).Select(place => Measured(whose, place)).ToList();
            var middle = places.Aggregate(Vector3.Zero, (sum, place) => sum + place) / places.Count;
            // These are the spreads in height and depth and how both go together. They are not
            // divided by the count, for only their ratio matters. Equal spreads that rise together
            // give 45 degrees, and a spread in height alone gives 90.
            var (up, ahead, both) = (places.Sum(p => MathF.Pow(p.Y - middle.Y, 2)), places.Sum(p => MathF.Pow(p.Z - middle.Z, 2)), places.Sum(p => (p.Y - middle.Y) * (p.Z - middle.Z)));
            return float.RadiansToDegrees(MathF.Atan2(2 * both, ahead - up) / 2);
        }

        // An axis has no direction, so the smaller of the two angles counts: slopes of 80 and -70
        // differ by 150 and stand at 30 degrees.
        var between = MathF.Abs(Slope(part, lowest, highest) - Slope(other, from, to)) % 180;
        Assert.InRange(MathF.Min(between, 180 - between), least, most);
    }

    /// <summary>In millimetres, as midwives measure them and textbooks give them: the inlet, the narrow middle and the outlet.</summary>
    [Theory]
    [InlineData("her", 110, 130, 105, 110, 110)]
    [InlineData("his", 110, 125, 90, 95, 85)]
    public void The_small_pelvis_has_the_diameters_of_a_textbook(string whose, float conjugate, float across, float betweenSpines, float outlet, float betweenSeatBones)
    {
        // Her bones bear the names of his with a prefix, but the joint in front has a name of its
        // own in each set.
        var (bones, symphysis) = whose == "her" ? ("female_", "female_symphysis") : ("", "pubic_symphysis");
        List<Vector3> Median(string part) => MedianOf(whose, part, 800, 1020).ConvertAll(place => Measured(whose, place));
        List<Vector3> joint = Median(symphysis), sacrum = Median(bones + "sacrum");
        // Each landmark is the furthest place in a slanting direction: the promontory upwards and
        // forwards on the sacrum, the tip downwards and forwards on the coccyx.
        var (promontory, tip, lowest) = (sacrum.MaxBy(place => place.Y + place.Z), Median(bones + "coccyx").MaxBy(place => place.Z - place.Y), joint.MinBy(place => place.Y));
        var walls = SideWallsOf(whose);
        // Only the left wall is traced, so the least X, where the walls come nearest, is doubled.
        // For the brim this is done in slices 10 mm deep, of which the widest counts.
        float Between(IEnumerable<Vector3> places) => 2 * places.Min(place => place.X);

        // The line between the great pelvis and the small one falls towards the front.
        var brim = walls.Where(place => place.Z is > 20 and < 80 && MathF.Abs(place.Y + place.Z / 2 - 932) < 8).GroupBy(place => MathF.Round(place.Z / 10)).Max(Between);
        // Keep the order of the expected values below, for Zip pairs them by position: inlet from
        // front to back, inlet across, between the spines, outlet from front to back, between the
        // seat bones.
        float[] measured =
        [
            joint.Min(place => Vector3.Distance(place, promontory)), brim, Between(walls.Where(place => place.Y is > 850 and < 885 && place.Z < 20)),
            Vector3.Distance(lowest, tip), Between(walls.Where(place => place.Y < 832 && place.Z < 25)),
        ];
        Assert.All(measured.Zip([conjugate, across, betweenSpines, outlet, betweenSeatBones]), both => Assert.InRange(both.First, both.Second - 10, both.Second + 10));
    }

    /// <summary>In degrees, as the texts of their pubic bones say.</summary>
    [Theory]
    [InlineData("her", 90, 100)]
    [InlineData("his", 70, 75)]
    public void The_pubic_arch_is_as_wide_as_its_text_says(string whose, float least, float most)
    {
        // Edges nearer to the joint than 38 mm or further than 58 are left out. Inexact is a
        // tolerance in degrees at both ends of the range.
        const float Near = 38, Far = 58, Inexact = 3;
        // The lowest place of the joint is the apex from which the angle is measured.
        var top = MedianOf(whose, whose == "her" ? "female_symphysis" : "pubic_symphysis", 820, 880).ConvertAll(place => Measured(whose, place)).MinBy(place => place.Y);
        // Distance from the apex as seen from the side, without X.
        float Depth(Vector3 place) => new Vector2(place.Y - top.Y, place.Z - top.Z).Length();

        // Seen from the lower end of the joint, the inner edges of both lower branches.
        var edges = SideWallsOf(whose).Where(place => place.Y < top.Y && place.Z < top.Z && Depth(place) is > Near and < Far).GroupBy(place => MathF.Round(Depth(place) / 4)).Select(places => places.MinBy(place => place.X));
        // Each band of 4 mm gives its innermost place, and the angle to the middle is doubled for
        // the other side. An edge 48 mm aside at a depth of 48 means an arch of 90 degrees.
        Assert.InRange(edges.Average(edge => 2 * float.RadiansToDegrees(MathF.Atan2(edge.X, Depth(edge)))), least - Inexact, most + Inexact);
    }

    /// <summary>His narrows early towards the front.</summary>
    [Fact]
    public void Her_pelvic_inlet_is_rounder_than_his()
    {
        Assert.True(Front("her") > Front("his") + 0.1f, $"{Front("her"):0.00} of its breadth, his {Front("his"):0.00}");

        static float Front(string whose)
        {
            // Takes walls close to the slanting plane of the inlet, which drops 1 mm for every 2
            // mm forwards: at a Z of 40 it lies at 904.
            var brim = SideWallsOf(whose).Where(place => MathF.Abs(place.Y + place.Z / 2 - 924) < 12).ToList();
            // Half the breadth near the front divided by the greatest half breadth further back.
            // Doubling would cancel out. 45 to 60 gives 0.75, and a lower value means an inlet
            // that narrows more.
            return brim.Where(place => place.Z is > 76 and < 84).Min(place => place.X) / brim.Where(place => place.Z is > 20 and < 70).GroupBy(place => MathF.Round(place.Z / 10)).Max(places => places.Min(place => place.X));
        }
    }

    /// <summary>Where a set has his bones only, as that of the skeleton, further measures give them the form of hers.</summary>
    [Theory]
    [InlineData("ilium")]
    [InlineData("pubis")]
    [InlineData("ischium")]
    [InlineData("sacrum")]
    [InlineData("coccyx")]
    public void Her_bones_have_one_form_in_all_sets(string bone)
    {
        var (parts, measures) = (PartsOf("her"), Figure.ReadMeasures(Woman));
        // The three hip bones are compared as one, so a vertex may lie on any of them and a border
        // between two bones need not run at the same place in both sets.
        Shape[] hers = [.. (bone is "sacrum" or "coccyx" ? [bone] : (string[])["ilium", "pubis", "ischium"]).Select(name => parts["female_" + name].Shape)];
        var surface = new MeshBuilder([]).Build(parts[bone], Detail.Named("small"))[0].Positions;
        // Adds to each vertex of his bone only what the one measure moves it beyond the other, and
        // then asks how far it lies from her bone. Abs is taken after Min, so a vertex inside
        // counts by its depth. The mean may reach 0.6 mm.
        Assert.InRange(surface.Average(place => MathF.Abs(hers.Min(own => own.Distance(place + measures["GG"].Moved(place) - measures[""].Moved(place))))), 0, 0.6f);
    }

    [Fact]
    public void The_vault_of_the_vagina_is_deeper_behind_the_cervix()
    {
        var (vagina, cervix) = (MedianOf("her", "vagina", 800, 900), MedianOf("her", "cervix", 860, 900).Average(place => place.Z));
        // The mean depth of the cervix parts the vault into front and back. If the front were the
        // higher one, the difference would be 0 and fail.
        Assert.InRange(vagina.Max(place => place.Y) - vagina.Where(place => place.Z > cervix).Max(place => place.Y), 10, 30);
    }

    /// <summary>It would sit on the womb like a lid.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(35)]
    public void Seen_from_the_front_the_womb_hides_the_vault_of_the_vagina(float fromAbove)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(fromAbove));
        // Height in the picture for an eye raised by this angle: what lies further forward appears
        // lower. At 0 degrees it is plainly Y.
        float Top(string part) => MedianOf("her", part, 850, 925).Select(place => Measured("her", place)).Max(place => place.Y * cos - place.Z * sin);
        Assert.InRange(Top("perimetrium") - Top("vagina"), 1, 40);
    }

    /// <summary>Higher up they would hang before the pubic bones as a scrotum does.</summary>
    [Fact]
    public void The_great_lips_end_below_the_middle_of_her_symphysis()
    {
        var lip = new MeshBuilder([]).Build(PartsOf("her")["labium_majus"], Detail.Named("small"))[0];
        // Both heights are those of the description, before her measures are applied.
        Assert.InRange(MedianOf("her", "female_symphysis", 820, 890).Average(place => place.Y) - lip.Positions.Max(place => place.Y), 0, 20);
    }

    /// <summary>Where it can be felt and tapped only once it is fuller.</summary>
    [Fact]
    public void His_half_full_bladder_rises_a_little_above_the_pubic_bones() =>
        Assert.InRange(MedianOf("his", "bladder", 800, 940).Max(place => place.Y) - MedianOf("his", "pubic_symphysis", 800, 920).Max(place => place.Y), 15, 40);

    /// <summary>So nothing bulges in his briefs, and plain skin stays when they are hidden.</summary>
    [Fact]
    public void His_groin_holds_all_organs_and_is_as_flat_as_his_thighs()
    {
        var skin = PartsOf("his")["skin_belly"].Shape;
        // Goes back from Z = 190 until it is inside the skin. It advances by half the distance, so
        // as not to jump through a thin place, and by at least 0.1 mm, so that it does not creep.
        // The line has to meet the skin, for nothing else ends the loop.
        float Front(float x, float y)
        {
            var place = new Vector3(x, y, 190);
            while (skin.Distance(place) is var away and > 0) place.Z -= MathF.Max(away / 2, 0.1f);
            return place.Z;
        }

        // At each height the middle may stand out by at most 2 mm before the thigh, which is taken
        // 90 mm aside.
        for (var y = 770; y < 880; y += 10) Assert.InRange(Front(0, y), 100, Front(90, y) + 2);
        // The vertex nearest to the skin decides: each organ stays at least 1 mm below it.
        Assert.All((string[])["scrotum", "corpus_cavernosum", "glans_penis", "spermatic_cord"], organ =>
            Assert.InRange(new MeshBuilder([]).Build(PartsOf("his")[organ], Detail.Named("small"))[0].Positions.Max(skin.Distance), float.MinValue, -1));
    }

    /// <summary>It enters near the front of the base, bends forward where the ducts of the seed open, and leaves just before the apex.</summary>
    [Fact]
    public void The_urethra_runs_through_the_prostate_from_its_base_to_its_apex()
    {
        // The searches below need the course to run from the bladder outwards, for they take the
        // first or last point past a height.
        List<Vector3> prostate = MedianOf("his", "prostate", 810, 870), course = UrethralCourse();
        Vector3 apex = prostate.MinBy(place => place.Y), bend = course.MinBy(place => Vector3.Distance(place, new Vector3(0, 841, 59)));
        var left = course.First(place => place.Y < apex.Y + 1);
        // The tube passes the height of the apex level with it or up to 7 mm in front.
        Assert.InRange(left.Z - apex.Z, 0, 7);

        // Directions into the bend and out of it, from points more than 8 mm higher and lower, so
        // that the rounding of the bend itself has little weight. Last looks through the whole
        // course, which must not come back to that height further on.
        Vector3 above = bend - course.Last(place => place.Y > bend.Y + 8), below = course.First(place => place.Y < bend.Y - 8) - bend;
        // The angle by which the tube turns, 0 if it ran straight on.
        Assert.InRange(float.RadiansToDegrees(MathF.Acos(Vector3.Dot(Vector3.Normalize(above), Vector3.Normalize(below)))), 25, 45);
    }

    [Fact]
    public void No_gap_lies_between_the_neck_of_the_bladder_and_the_prostate()
    {
        var (prostate, bladder) = (PartsOf("his")["prostate"].Shape, PartsOf("his")["bladder"].Shape);
        // Groups the places into upright columns and keeps the top of each. Equal Z can serve as a
        // key because steps of a half are exact in a float.
        var between = MedianOf("his", "prostate", 840, 870).GroupBy(place => place.Z).Where(column => column.Key is (> 42 and < 52) or (> 60 and < 63)).Select(column => column.MaxBy(place => place.Y));
        // 1 mm above the top there must be bladder. Prostate is accepted too, for the columns are
        // cut off at 870 and may go on above.
        Assert.All(between, top => Assert.True(bladder.Distance(top + new Vector3(0, 1, 0)) < 0 || prostate.Distance(top + new Vector3(0, 1, 0)) < 0, $"Open above {top}"));
    }

    /// <summary>A catheter passes it: no piece turns more sharply than on a circle of this radius.</summary>
    [Fact]
    public void The_male_urethra_has_no_kinks()
    {
        // Least is the smallest radius allowed, and Apart the number of points between the ends of
        // each chord, which evens out small unevenness of the course.
        const float Least = 9;
        const int Apart = 4;
        var course = UrethralCourse();
        for (var i = Apart; i + Apart < course.Count; i++)
        {
            Vector3 before = course[i] - course[i - Apart], after = course[i + Apart] - course[i];
            // Rounding can bring the product of two unit vectors just above 1, where Acos gives
            // NaN and a straight piece would fail.
            var turn = MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(before), Vector3.Normalize(after)), -1, 1));
            // On a circle the angle is the arc divided by the radius. Two chords of 4 mm may turn
            // by 4 / 9, about 25 degrees.
            Assert.True(turn < (before.Length() + after.Length()) / 2 / Least, $"At {course[i]} it turns by {float.RadiansToDegrees(turn):0} degrees");
        }
    }

    /// <summary>In millimetres, as its text says.</summary>
    [Fact]
    public void The_male_urethra_has_its_length()
    {
        var course = UrethralCourse();
        // Adds up the straight pieces between neighbouring points of the course.
        Assert.InRange(course.Zip(course.Skip(1), Vector3.Distance).Sum(), 160, 220);
    }

    /// <summary>A pipe is a ring with one hole.</summary>
    [Fact]
    public void The_urethra_is_open_from_end_to_end()
    {
        foreach (var (whose, part) in (ValueTuple<string, string>[])[("his", "male_urethra"), ("her", "female_urethra")])
            Assert.Equal(1, ThinWallTests.TunnelsOf(new MeshBuilder([]).Build(PartsOf(whose)[part], Detail.Named("full"))[0]));
    }

    [Theory]
    [InlineData("small")]
    [InlineData("full")]
    public void The_bowel_ends_in_clean_openings(string detail)
    {
        var builder = new MeshBuilder([.. CourseTests.Parts.Value.Values]);
        // One zero for each part in the same order, so a failure shows which of the three has open
        // edges.
        Assert.Equal([0, 0, 0], ((string[])["sigmoid_colon", "rectum", "anal_canal"]).Select(part => builder.Build(CourseTests.Parts.Value[part], Detail.Named(detail))[0].OpenEdges()));
    }

    /// <summary>
    /// Whatever is not "her" means his.
    /// </summary>
    private static Dictionary<string, Part> PartsOf(string whose) => whose == "her" ? Hers.Value : CourseTests.Parts.Value;

    /// <summary>
    /// His places stay as they are, for the description already has his form. Use it on places that
    /// were found, not on those at which a shape is asked.
    /// </summary>
    private static Vector3 Measured(string whose, Vector3 place) => whose == "her" ? HerMeasures.Value.Moved(place) : place;

    /// <summary>
    /// Single throws unless the shape has exactly one course.
    /// </summary>
    private static List<Vector3> UrethralCourse() => [.. PartsOf("his")["male_urethra"].Shape.Courses!.Single().Select(Curve.Point)];

    private static List<Vector3> SideWallsOf(string whose) =>
        SideWalls(whose, [.. new[] { "ilium", "ischium", "pubis" }.Select(bone => PartsOf(whose)[(whose == "her" ? "female_" : "") + bone].Shape)]);

    /// <summary>Where straight lines from the middle to the left meet bone.</summary>
    private static List<Vector3> SideWalls(string whose, Shape[] bones)
    {
        // Widest ends a line that meets no bone, and Apart is the spacing of the lines in height
        // and depth.
        const float Widest = 95, Apart = 3;
        List<Vector3> walls = [];
        for (var y = 806f; y < 940; y += Apart)
        {
            for (var z = -30f; z < 100; z += Apart)
            {
                // Advances by the distance to the nearest bone, within which there can be nothing
                // to hit: 20 mm away at X = 0 leads straight to X = 20. The least step brings the
                // line into the bone, so a wall may be found up to half a millimetre too deep.
                var (place, away) = (new Vector3(0, y, z), float.MaxValue);
                while (place.X < Widest && (away = bones.Min(bone => bone.Distance(place))) > 0) place.X += MathF.Max(away, Step);
                // Lines that passed through an opening or beside the bones end with a positive
                // distance and add nothing. The place is moved to her form only now, since the
                // bones are asked in the description.
                if (away <= 0) walls.Add(Measured(whose, place));
            }
        }

        return walls;
    }

    /// <summary>Places inside a part in the plane that halves the body, between two heights.</summary>
    private static List<Vector3> MedianOf(string whose, string part, float lowest, float highest)
    {
        // Asks 440 places for each level from Z = -60 to 160, so narrow heights keep a test fast.
        // The list is empty if the part does not reach the plane, and Min or Max of a caller would
        // then throw.
        var shape = PartsOf(whose)[part].Shape;
        List<Vector3> inside = [];
        for (var y = lowest; y <= highest; y += Step)
        {
            for (var z = -60f; z < 160; z += Step)
            {
                if (shape.Distance(new Vector3(0, y, z)) < 0) inside.Add(new Vector3(0, y, z));
            }
        }

        return inside;
    }
}
