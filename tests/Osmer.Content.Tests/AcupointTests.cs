using System.Numerics;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Whoever reshapes the body learns here when the acupoints no longer fit it.</summary>
public sealed class AcupointTests
{
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");

    [Fact]
    public void Every_point_finds_a_place_of_its_own_on_the_skin()
    {
        var chart = Chart.Read(Content)!;
        var body = Description.Read(Path.Combine(Content, "body"));
        var places = new Places(chart, body);
        var spots = chart.Points.Select(point => (Code: point["code"], places.Find(point["code"]).Point)).ToList();
        Assert.Empty(
            from first in spots
            from second in spots
            where string.CompareOrdinal(first.Code, second.Code) < 0 && Vector3.Distance(first.Point, second.Point) < 4
            select $"{first.Code} {second.Code}");
        Assert.All(spots, spot => Assert.Equal(spot.Code[..2] is "GV" or "CV" || spot.Code is "EX-HN3" or "EX-B8", spot.Point.X == 0));

        // Some names stand for several places, and most of these have a twin on the other side.
        Assert.Equal("EX-HN1 4, EX-B2 34, EX-UE9 8, EX-UE11 10", string.Join(", ", chart.Points.Where(point => chart.BallsOf(point).Count() > 1)
            .Select(point => $"{point["code"]} {chart.BallsOf(point).Sum(ball => places.Find(ball["code"]).IsPaired ? 2 : 1)}")));

        // Rules of the textbooks that tie points of different lines together.
        Assert.All((string[])["GB26", "SP15", "ST25", "KI16"], code => Assert.Equal(At("CV8").Y, At(code).Y, 3f));
        Assert.Equal(At("CV4").Y, At("GB27").Y, 5f);
        Assert.Equal(At("SP21").Z, At("GB22").Z, 5f);
        // One below the other under the arm, three cun apart: in the armpit, in the fourth rib space, and two ribs further down.
        // The flank has twelve from the armpit to the end of the eleventh rib.
        var cun = places.Find("GB22").Cun;
        Assert.Equal(12 * cun, At("HT1").Y - At("rib_11_end").Y, 6f);
        Assert.Equal(3, (At("HT1").Y - At("GB22").Y) / cun, 0.4f);
        Assert.Equal(3, (At("GB22").Y - At("SP21").Y) / cun, 0.4f);
        Assert.InRange((At("HT1").Y - At("GB22").Y) / (At("GB22").Y - At("SP21").Y), 0.9f, 1.1f);
        // The armpit is a hollow, and below it the skin lies out against the hanging arm.
        Assert.All((string[])["HT1", "GB23", "SP21"], code => Assert.Equal(At("GB22").X, At(code).X, 20f));
        // The elbow hangs right beside it.
        Assert.Equal(At("GB26").X, At("LR13").X, 12f);

        Vector3 At(string code) => places.Find(code) is var spot ? spot.WayIn(body.Posture).Moved(spot.Point) : default;
    }

    /// <summary>Points are laid on the body as a whole. Where a piece of its skin is fuller than that, nobody sees them.</summary>
    [Fact]
    public void No_point_of_trunk_or_leg_is_buried_in_the_skin()
    {
        const float Deepest = 2;
        var chart = Chart.Read(Content)!;
        var standing = Description.Read(Path.Combine(Content, "body"));
        var places = new Places(chart, standing);
        var pieces = standing.Described.Parts.FindAll(part => part.Name is "skin_belly" or "skin_back" or "skin_thigh" or "skin_knee" or "skin_lower_leg");
        Assert.Equal(5, pieces.Count);
        Assert.Empty(
            from point in chart.Points
            let spot = places.Find(point["code"])
            where spot.Ground is Skin.Trunk or Skin.Leg
            from piece in pieces
            where piece.Region!.Distance(spot.Point) < 0 && piece.Shape.Distance(spot.Point) < -Deepest
            select $"{point["code"]} in {piece.Name}: {-piece.Shape.Distance(spot.Point):0.0} mm");
    }

    /// <summary>What a hand feels for when it follows the text: the point lies within so many millimetres of it.</summary>
    [Fact]
    public void A_point_lies_at_what_its_text_names()
    {
        var standing = Description.Read(Path.Combine(Content, "body"));
        var (body, places) = (standing.Described, new Places(Chart.Read(Content)!, standing));
        var parts = body.Parts.ToDictionary(part => part.Name);
        (string Code, string Part, float Most)[] texts =
        [
            ("TE16", "sternocleidomastoid", 8), ("SI16", "sternocleidomastoid", 11), ("ST10", "sternocleidomastoid", 8), ("KI7", "calcaneal_tendon", 11), ("KI4", "calcaneal_tendon", 10),
            ("SI7", "ulna", 14), ("HT3", "humerus", 15), ("ST42", "dorsalis_pedis_artery", 12), ("GB3", "zygoma", 10), ("EX-UE8", "metacarpal_middle", 15), ("TE2", "proximal_ring", 9),
            ("SP8", "tibia", 24), ("SP2", "proximal_toe_1", 14), ("GB20", "occipital", 25),
        ];
        var wrong = from text in texts
                    let away = parts[text.Part].Whole.Distance(places.Find(text.Code).Point)
                    where away > text.Most
                    select $"{text.Code} lies {away:0} mm from {text.Part}";
        Assert.Equal("", string.Join("; ", wrong));

        // Points that their texts put in one line or at one height, on the standing body.
        Assert.Equal(At("ST17").Y, At("CV17").Y, 3f);
        Assert.Equal(At("GB1").Z, At("SI18").Z, 12f);
        Assert.InRange(At("GB1").X - At("SI18").X, 5, 12);
        Assert.All((string[])["LI6", "LI7", "LI8"], code => Assert.InRange(AsideOf(At(code), At("LI5"), At("LI11")), 0, 12));

        // What their texts tell in cun. The outer line of the back is twice as far out as the inner one.
        foreach (var (outer, inner) in new[] { ("BL49", "BL20"), ("BL50", "BL21"), ("BL51", "BL22"), ("BL52", "BL23") }) Assert.Equal(2 * At(inner).X, At(outer).X, 5f);
        Assert.Equal(At("BL9").X, At("BL10").X, 4f);
        Assert.Equal(At("GB19").X, At("GB20").X, 6f);
        Assert.All((string[])["CV2", "KI11", "LR12", "SP12"], code => Assert.Equal(At("ST30").Y, At(code).Y, 4f));
        Assert.InRange(At("SP13").Y - At("SP12").Y, 15, 28);

        // A finger that presses straight in sinks between the two spines.
        foreach (var (code, spines) in new[] { ("GV14", "C7 T1"), ("GV13", "T1 T2"), ("GV5", "L1 L2"), ("GV4", "L2 L3") })
        {
            var nearest = Enumerable.Range(0, 16).Min(deep => spines.Split(' ').Min(spine => parts[spine].Whole.Distance(places.Find(code).Point + deep * Vector3.UnitZ)));
            Assert.True(nearest > 0, $"{code} lies on a spine of {spines}");
        }

        // In the openings of the sacrum it goes on where the bone beside it has begun.
        var sacrum = parts["sacrum"].Whole;
        foreach (var code in (string[])["BL31", "BL32", "BL33", "BL34"])
        {
            var point = places.Find(code).Point;
            Assert.True(BoneBelow(point) - BoneBelow(point - 7 * Vector3.UnitX) > 10, $"{code} lies beside its opening");
        }

        // Near isn't enough where a text says "in front of": a step back must lead towards the tendon.
        var tendon = parts["calcaneal_tendon"].Whole;
        Assert.All((string[])["KI4", "KI7", "KI3"], code => Assert.True(tendon.Distance(places.Find(code).Point - 5 * Vector3.UnitZ) < tendon.Distance(places.Find(code).Point), code));

        Vector3 At(string code) => standing.Posture.Moved(places.Find(code).Point);

        int BoneBelow(Vector3 point) => Enumerable.Range(0, 80).TakeWhile(deep => sacrum.Distance(point + deep * Vector3.UnitZ) > 0).Count();

        static float AsideOf(Vector3 point, Vector3 from, Vector3 to) => Vector3.Cross(point - from, Vector3.Normalize(to - from)).Length();
    }

    /// <summary>A step between two fingers once landed on the wrong one.</summary>
    [Fact]
    public void The_heart_meridian_reaches_its_end_along_the_little_finger()
    {
        var standing = Description.Read(Path.Combine(Content, "body"));
        var (body, places) = (standing.Described, new Places(Chart.Read(Content)!, standing));
        var fingers = body.Parts.Where(part => part.Name.Split('_') is ["proximal" or "middle" or "distal", "ring" or "little"]).ToList();
        var stations = Chart.Branches(Chart.Read(Content)!.Lines.Single(row => row["code"] == "HT")["way"]).Single();
        var line = places.Line([.. stations.SkipWhile(name => name != "HT8").Select(places.Find)]);
        Assert.All(line, point => Assert.EndsWith("little", fingers.MinBy(finger => finger.Whole.Distance(point))!.Name));
        Assert.All(line, point => Assert.InRange(places.Skin.Whole.Distance(point), -1, 2));
    }

    /// <summary>Where the side from which the skin is looked for turns on the way, it may be found on another limb, or nowhere.</summary>
    [Fact]
    public void No_line_on_the_skin_leaps()
    {
        const float Longest = 15.5f, LongestOfBands = 21;
        const string Twin = ".R";
        var chart = Chart.Read(Content)!;
        var places = new Places(chart, Description.Read(Path.Combine(Content, "body")));
        var ways = chart.Lines.Select(row => (Name: row["code"], Way: row["way"]))
            .Concat(chart.SystemLines.Where(row => row["type"] != "JingBie").Select(row => (Name: Chart.SystemLine(row), Way: row["way"])))
            .Concat(chart.Trains.Where(row => !Chart.IsDeep(row)).Select(row => (Name: Chart.Train(row), Way: row["way"])));
        var leaps = from way in ways
                    from branch in Chart.Branches(way.Way)
                    let isBand = branch[0].Contains(':')
                    let line = isBand ? new SkinBand(places, branch).Middle : places.Line([.. branch.Select(Station)])
                    from step in line.Zip(line.Skip(1))
                    let length = Vector3.Distance(step.First, step.Second)
                    where length > (isBand ? LongestOfBands : Longest)
                    select $"{way.Name}: {length:0} mm from {step.First:0} to {step.Second:0}";
        Assert.Equal("", string.Join("; ", leaps));

        Spot Station(string name) => name.EndsWith(Twin, StringComparison.Ordinal) ? places.Find(name[..^Twin.Length]).Mirrored() : places.Find(name);
    }

    /// <summary>Steps that fall into the fold beside the pouch vanish under the cloth, and the line seems to end there.</summary>
    [Fact]
    public void Meridians_run_over_the_briefs_without_a_gap()
    {
        const float Thighs = 650, Waist = 960, Widest = 13, Deepest = -0.8f;
        var chart = Chart.Read(Content)!;
        var places = new Places(chart, Description.Read(Path.Combine(Content, "body")));
        var faults = from row in chart.Lines.Concat(chart.SystemLines.Where(branch => branch["type"] == "LuoMai" && branch["line"] == "KI"))
                     from branch in Chart.Branches(row["way"])
                     from stretch in branch.Zip(branch.Skip(1))
                     let spots = new[] { stretch.First, stretch.Second }.Where(name => !name.EndsWith(".R", StringComparison.Ordinal)).Select(places.Find).ToList()
                     where spots.Count == 2 && spots.TrueForAll(spot => spot.Ground is Skin.Trunk or Skin.Leg)
                     let line = places.Line(spots)
                     from step in line.Zip(line.Skip(1))
                     where step.Second.Y is > Thighs and < Waist
                     where Vector3.Distance(step.First, step.Second) > Widest || places.Skin.Whole.Distance(step.Second) < Deepest
                     select $"{stretch.First} to {stretch.Second} at {step.Second:0}";
        Assert.Equal("", string.Join("; ", faults));
    }

    [Fact]
    public void Inner_courses_stay_in_the_body()
    {
        const float OpenEye = 12;
        var chart = Chart.Read(Content)!;
        var places = new Places(chart, Description.Read(Path.Combine(Content, "body")));
        var outside = from line in chart.Lines
                      from branch in Chart.Branches(line["inner"])
                      let farthest = places.Course(branch).Max(point => places.Skin.Whole.Distance(point with { X = MathF.Abs(point.X) }))
                      where farthest > (branch.Contains("eyeball") ? OpenEye : 0)
                      select $"{line["code"]}, {string.Join(' ', branch)}: {farthest:0} mm outside";
        Assert.Equal("", string.Join("; ", outside));
    }

    [Fact]
    public void A_section_has_an_overlay_for_what_lies_in_it_and_for_nothing_else()
    {
        var pictures = new SectionPictures(Content);
        var (whole, muscle) = (Engine.Picture.Decode(pictures.Draw("/poumian/v5/ST36.png")), Engine.Picture.Decode(pictures.Draw("/poumian/v5/ST36_tibialis_anterior.png")));
        Assert.InRange((float)Painted(muscle) / Painted(whole), 0.02f, 0.3f);
        Assert.Null(pictures.Draw("/poumian/v5/ST36_humerus.png"));
        Assert.Null(pictures.Draw("/poumian/v5/XX1.png"));
        // A band that wraps tendons leaves them in the picture.
        Assert.All((string[])["wrist_retinaculum", "extensor_digitorum"], name => Assert.NotNull(pictures.Draw($"/poumian/v5/LU8_{name}.png")));

        static int Painted(Engine.Picture picture) => picture.Pixels.Chunk(4).Count(pixel => pixel[3] > 0);
    }

    /// <summary>The body's right, where most of the liver lies, is at the left. "Right" is the longer word, so its plate is the wider one.</summary>
    [Fact]
    public void A_level_section_is_seen_from_below_and_says_so()
    {
        const byte PlateAlpha = 0x99;
        var pictures = new SectionPictures(Content);
        var (whole, liver) = (Engine.Picture.Decode(pictures.Draw("/poumian/v5/CV13.png")), Engine.Picture.Decode(pictures.Draw("/poumian/v5/CV13_liver.png")));
        Assert.True(Widest(whole, isLeft: true, alpha => alpha == PlateAlpha) > Widest(whole, isLeft: false, alpha => alpha == PlateAlpha));
        Assert.True(Widest(liver, isLeft: true, alpha => alpha > 0) > Widest(liver, isLeft: false, alpha => alpha > 0));

        static int Widest(Engine.Picture picture, bool isLeft, Func<byte, bool> counts) =>
            picture.Pixels.Chunk(4 * picture.Width).Max(row => row.Chunk(4).Where((pixel, x) => x < picture.Width / 2 == isLeft && counts(pixel[3])).Count());
    }

    /// <summary>What belongs to no part is told by where it lies: it was all called fat once, and the eyes were holes.</summary>
    [Theory]
    [InlineData("BL1", "eyeball", "air", "brain_fluid", "eye_fat")]
    [InlineData("CV2", "bladder", "urine", "organ_fat")]
    [InlineData("CV17", "heart", "blood")]
    // A cut in the midline passes between these of both sides.
    [InlineData("CV24", "lower_incisor_1", "genioglossus", "air")]
    [InlineData("GV20", "frontal_lobe", "parietal_lobe", "brain_fluid")]
    public void A_section_shows_what_fills_eyes_and_hollows(string code, params string[] structures) =>
        Assert.Empty(structures.Except(new SectionPictures(Content).StructuresOf(code).Keys));

    /// <summary>Needle and cautions follow from the body, so they stay true when a vessel moves.</summary>
    [Fact]
    public async Task Needles_stay_under_the_skin_points_of_one_height_warn_alike_and_a_ruler_ends_with_a_bead()
    {
        var folder = Directory.CreateTempSubdirectory("acupoints").FullName;
        var (survey, model) = (Path.Combine(folder, "survey.json"), Path.Combine(folder, "points.glb"));
        Survey.Write(Chart.Read(Content)!, Path.Combine(Content, "body"), model, survey);
        var points = Survey.Read(survey)!;
        var forearm = (await Engine.PartSet.LoadAsync(model)).Instantiate(new Engine.World()).FindDeep("GDFC_forearm")!.Get<Engine.MeshDrawing>()!.Mesh!;
        Directory.Delete(folder, true);

        Assert.Contains("artery", points["ST36"].Cautions);
        Assert.All((string[])["CV3", "KI12", "ST29"], code => Assert.Contains("pregnancy", points[code].Cautions));
        Assert.All((string[])["CV3", "KI12"], code => Assert.Contains("bladder", points[code].Cautions));
        Assert.Empty(points["CV8"].Cautions);
        Assert.All((string[])["GV9", "LI11", "LI12", "GB33"], code => Assert.Empty(points[code].Cautions));

        // Of twelve cun, it ends in the wrist with its last bead.
        Assert.InRange(forearm.Positions[^1].Y - forearm.Bounds.Min.Y, 0, 0.01f);

        // A list begins with what the needle passes, and goes on with what lies beside it, however slim.
        Assert.Equal(["skin", "fat", "tibialis_anterior"], points["ST36"].Structures[..3]);
        Assert.Contains("deep_fibular_nerve", points["LR3"].Structures);
        Assert.Contains("gastrocnemius_medial", points["GB35"].Structures);

        // The text leads this needle past the tendon, and what fills chest and spine stays behind the bone.
        foreach (var (code, name) in new[] { ("PC7", "palmaris_longus"), ("CV20", "organ_fat"), ("CV21", "organ_fat"), ("GV2", "brain_fluid") }) Assert.NotEqual(name, points[code].Structures[2]);

        // Past arteries and nerves, but on its own side of the tendon.
        Assert.All((string[])["HT6", "HT7"], code => Assert.NotEqual("flexor_carpi_ulnaris", points[code].Structures[2]));
        Assert.Equal(["ankle_retinaculum", "ankle_capsule"], points["ST41"].Structures[2..4]);

        // What a text warns of is shown beside the needle.
        Assert.Contains("ZuoGuShenJing_L", points["GB30"].Nerves);
        Assert.Contains("GongDongMai_L", points["HT2"].Arteries);

        // The deeper muscles count as well, and points of the groin lie on the right side of its ligament.
        foreach (var (code, muscle) in new[]
        {
            ("SI12", "GangShangJi"), ("SI13", "GangShangJi"), ("TE15", "GangShangJi"), ("GB20", "TouBanJiJi"), ("BL52", "QiaLeiJi"), ("GB23", "LeiJianWaiJi"), ("CV23", "XiaHeSheGuJi"),
            ("SP12", "QiaJi"), ("SP13", "QiaJi"), ("GB28", "FuWaiXieJi"), ("EX-CA1", "FuWaiXieJi"), ("LI14", "SanJiaoJi"), ("LR11", "DuanShouJi"),
            ("EX-B3", "XieFangJi"), ("BL15", "LingXingJi"), ("EX-B4", "QiaLeiJi"), ("BL36", "TunDaJi"),
        })
        {
            Assert.True(points[code].Muscles.Any(name => name.Contains(muscle)), $"{muscle} isn't below {code}, only {string.Join(", ", points[code].Muscles)}");
        }
    }

    [Fact]
    public void A_needle_that_meets_what_its_text_is_silent_about_stops_the_build()
    {
        var folder = Directory.CreateTempSubdirectory("acupoints").FullName;
        var copy = Directory.CreateDirectory(Path.Combine(folder, "acupuncture")).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(Content, "acupuncture"))) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        var points = Path.Combine(copy, "points.csv");
        File.WriteAllText(points, File.ReadAllText(points).Replace(" median", ""));
        var chart = Chart.Read(folder)!;
        var faults = Assert.Throws<ContentException>(() => Survey.Write(chart, Path.Combine(Content, "body"), Path.Combine(folder, "points.glb"), Path.Combine(folder, "survey.json"))).Faults;
        Directory.Delete(folder, true);
        Assert.Contains(faults, fault => fault.Contains("PC6 meets median_nerve"));
    }

    /// <summary>No rule finds these by distance: it would miss half, and warn of skin nerves elsewhere.</summary>
    [Theory]
    [InlineData("median nerve", "PC3", "PC5", "PC6", "PC7")]
    [InlineData("ulnar nerve", "HT7", "SI8")]
    [InlineData("tibial nerve", "KI3", "BL40")]
    [InlineData("common fibular nerve", "BL38", "BL39", "GB34")]
    [InlineData("sciatic nerve", "GB30", "BL54")]
    [InlineData("facial nerve", "TE17")]
    [InlineData("carotid artery", "ST11")]
    [InlineData("subclavian artery", "ST12")]
    public void A_text_names_the_nerve_or_vessel_below_the_point(string danger, params string[] codes) =>
        Assert.All(codes, code => Assert.Contains(danger, new Needling(Chart.Read(Content)!.FindPoint(code)!["needle"]).English));

    [Theory]
    [InlineData("straight 1-2", "直刺 1～2 寸。", "Straight in, 1–2 cun.")]
    [InlineData("slanting outward 0.5 lung", "向外斜刺 0.5 寸。不可深刺，以免伤肺。", "Slanting outward, 0.5 cun. Never deeper: the lung lies below.")]
    [InlineData("straight 1 organ artery lung", "直刺 1 寸。不可深刺，以免伤肺和内脏。避开动脉。", "Straight in, 1 cun. Never deeper: lung and organs lie below. Keep clear of the artery.")]
    [InlineData("straight noseward 1 brainstem", "向鼻尖方向、针尖略向下直刺 1 寸。不可深刺，以免伤及延髓。", "Straight in towards the tip of the nose and a little downward, 1 cun. Never deeper: the brain stem lies below.")]
    [InlineData("straight 1 lung artery carotid", "直刺 1 寸。不可深刺，以免伤肺。避开颈动脉和颈内静脉。", "Straight in, 1 cun. Never deeper: the lung lies below. Keep clear of the carotid artery and the internal jugular vein.")]
    [InlineData("none moxa", "禁针。可用艾灸。", "Not needled. It is warmed with moxa instead.")]
    public void Needling_is_told_in_both_languages(string words, string chinese, string english) =>
        Assert.Equal((chinese, english), (new Needling(words).Chinese, new Needling(words).English));
}
