/*
 * Checks the meridian view below its menus: which lines, points, needles and skin parts are seen,
 * how taps and undo change them, and where the name plates stand beside the body. Most tests open
 * an AcuBench on one noun, change something, let it rest and compare the texts Seen and Parts. The
 * layout tests switch off the view's own plates and have Show build a set of points with known
 * places, so that the expected columns and heights can be reasoned out. The last tests query
 * AcuDaoImpl directly for counts and searches.
 */
using System.Numerics;
using Osmer.Acupuncture;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Acupuncture;

public sealed class MeridianTests
{
    private const string Stomach = "AA0100003N", Points = "Qiu_ST35 Qiu_ST36 Qiu_ST37", Skin = "PF_FuBu_L PF_KWTM_ZheDang";

    [Theory]
    [InlineData(Stomach, "thick3 " + Points)]
    [InlineData("JM001", "")]
    [InlineData("AA0100000N", "thin1 thin2 thin3 thin4 thin5 thin6 thin7 thin8 thin9 thin10 thin11 thin12 thin13 thin14 Qiu_LU7 " + Points)]
    public void A_view_begins_as_its_menu_type_says_and_a_reset_returns_there(string noun, string seen)
    {
        using var bench = new AcuBench(noun);
        Assert.Equal((seen, Skin), (bench.Seen, bench.Parts));
        // Indexes count from zero, so 2 is the line drawn as thin3 or thick3. Together with the
        // search and the anatomy this moves every compared value away from its start before the
        // reset.
        bench.Lines.SetLine(2, ACUStatus.Hide);
        bench.Send(SceneMessageCMD.SearchACU, "Qiu_LU7");
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        bench.Send(SceneMessageCMD.Reset);
        Assert.Equal((seen, Skin, false), (bench.Seen, bench.Parts, bench.View.AnatomyFlag));
    }

    [Fact]
    public void A_tap_beside_a_twin_needles_the_point_and_the_body_turns_about_that_twin()
    {
        using var bench = new AcuBench(Stomach);
        // The second ball of the point is its twin; GetAcuQiu below gives the other one, which the
        // turn has to move.
        var twin = bench.Lines.GetACUPointInfo("Qiu_ST36")!.parentCtrl.qiu[1];
        bench.Tap(twin, pixelsBeside: 10);
        Assert.Equal("thin3 Qiu_ST35 Qiu_ST36 Zhen_ST36 Qiu_ST37", bench.Seen);

        var (place, other) = (twin.Transform.Position, bench.Lines.GetAcuQiu("Qiu_ST36")!.Transform.Position);
        bench.World.Input.MouseMove(new(1100, 600));
        // The drag goes in steps of 10 pixels with frames between them, so the body turns as under
        // a moving hand and not in one jump.
        bench.World.Input.MouseDown(MouseButton.Left);
        for (var x = 1100; x < 1200; x += 10)
        {
            bench.World.Input.MouseMove(new(x, 600));
            bench.Scenes.Viewer.Frames();
        }
        bench.World.Input.MouseUp(MouseButton.Left);
        bench.Rest();
        Assert.True(Vector3.Distance(place, twin.Transform.Position) < 1e-3f);
        // Without this a body that did not turn at all would pass the check above.
        Assert.True(Vector3.Distance(other, bench.Lines.GetAcuQiu("Qiu_ST36")!.Transform.Position) > 0.01f);
    }

    [Fact]
    public void Picks_of_plates_and_markers_are_undone_and_redone_one_by_one()
    {
        using var bench = new AcuBench(Stomach);
        var plate = bench.View.Plates!.Shown.Single(shown => shown.Sphere.Name == "Qiu_ST37").Box;
        // Plates are laid out in units of the interface while a tap wants screen pixels, hence the
        // conversion; 20 units from the corner lies inside the plate.
        bench.Tap(UIManager.Ui.ToScreen(new(plate.X + 20, plate.Y + 20)));
        // Showing the markers is no step of its own: the marker is still seen after both undos,
        // which take back only the two picks.
        bench.View.ShowGDFCF(true);
        bench.Tap(bench.View.acuData!.acuGDFCF[0]);
        Assert.Equal(("GDFC_forearm", "thin3 GDFC_forearm " + Points), (bench.View.GDManager!.SelectGD, bench.Seen));
        bench.Undo();
        Assert.Equal($"thin3 GDFC_forearm {Points} Zhen_ST37", bench.Seen);
        bench.Undo();
        Assert.Equal("thick3 GDFC_forearm " + Points, bench.Seen);
        // The redo returns to the first pick, with its needle, and not straight to the marker.
        bench.Send(SceneMessageCMD.ExecuteRedoCmd);
        Assert.Equal($"thin3 GDFC_forearm {Points} Zhen_ST37", bench.Seen);
    }

    [Fact]
    public void Names_of_points_end_above_the_small_figure()
    {
        using var bench = new AcuBench(Stomach);
        var lowest = bench.View.Plates!.Shown.MaxBy(plate => plate.Box.Y).Box;
        var ui = UIManager.Ui;
        // The figure takes the corner from the lowest name to the right and bottom edges of the
        // screen, so that this name must move up while all three still find room.
        ui.Room.Figure = new Rect(lowest.X, lowest.Y, ui.Size.X - lowest.X, ui.Size.Y - lowest.Y);
        bench.Rest();
        Assert.Equal(3, bench.View.Plates.Shown.Count());
        Assert.All(bench.View.Plates.Shown, plate => Assert.True(plate.Box.Top <= lowest.Y));
    }

    [Fact]
    public void A_fingertip_is_named_from_all_sides()
    {
        using var bench = new AcuBench(Stomach);
        var set = bench.View.CurrenLoadBlueformSet!;
        set.FindDeep("ST36")!.Tag = "acuFingertip";
        // Half a turn about the upright axis through ST36 leaves that point in place but shows it
        // from behind. The two other points lose their names, the one tagged as a fingertip keeps
        // its own.
        set.Transform.RotateAround(set.FindDeep("Qiu_ST36")!.Transform.Position, Vector3.UnitY, 180);
        bench.Rest();
        Assert.Equal(["Qiu_ST36"], bench.View.Plates!.Shown.Select(plate => plate.Sphere.Name));
    }

    /// <summary>A ball stands before the point as the arm does; a large one leaves nothing to be looked into.</summary>
    [Theory]
    [InlineData(0.05f, true)]
    [InlineData(0.3f, false)]
    public void The_name_of_a_point_in_the_armpit_leads_to_where_one_looks_into_it(float cover, bool isNamed)
    {
        using var bench = new AcuBench(Stomach);
        // The view's own names are switched off, so that only the plates made by Show are
        // measured.
        bench.View.Plates!.Entity.SetActive(false);
        // A single ball without a twin, turned a quarter about X so that it no longer faces as the
        // untilted balls of the other tests do.
        var plates = Show(bench, [Vector3.Zero], [1], Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2));
        bench.Rest();
        // The box is kept from before the tag and the arm, as the height to compare with.
        var (point, level) = plates.Shown.Single();
        point.Parent!.Tag = "acuBelowArm";
        var arm = new Entity(bench.World, "Arm", bench.View.ModelOperatorHandle!.modelParent);
        arm.AddComponent(new MeshCollider { Mesh = MeshShapes.Ball(cover, 6) });
        // The arm stands 0.35 from the point on the straight way to the camera, so it covers the
        // point from the front whatever the pose is.
        arm.Transform.Position = point.Transform.Position + Vector3.Normalize(Camera.Main(bench.World)!.Transform.Position - point.Transform.Position) * 0.35f;
        // The names were laid out before the tag and the arm existed, so they have to be worked
        // out again.
        plates.Refresh();
        bench.Rest();
        Assert.Equal(isNamed ? 1 : 0, plates.Shown.Count());
        // A name that leads to a look from below lies more than 20 units lower than before. With
        // the large ball the list is empty and this passes by itself, which is why the count is
        // checked first.
        Assert.All(plates.Shown, plate => Assert.True(plate.Box.Y > level.Y + 20));
    }

    /// <summary>Few names fit at the right, and at the left a panel ends just before the body.</summary>
    [Fact]
    public void No_name_stands_on_the_points_while_one_side_of_the_body_is_free()
    {
        using var bench = new AcuBench(Stomach);
        var (ui, plates) = (UIManager.Ui, bench.View.Plates!);
        // Larger plates need more height, so fewer of them fit into the gap left at the right.
        plates.Size = 1.4f;
        bench.Rest();
        var box = plates.Shown.First().Box;
        // From the column of the first name to the right, only a height of three plates stays free
        // above the figure.
        ui.Room.Figure = new Rect(box.X, 3 * box.Height, ui.Size.X - box.X, ui.Size.Y);
        // The blocking panel reaches from the left edge exactly to the leftmost point, so names at
        // the left have no room beside the body from its upper edge down.
        ui.Pages.AddChild(new UiImage { Y = box.Y - box.Height, Width = Columns().Min(), Height = ui.Size.Y, Blocks = true, Leaves = 0 });
        bench.Rest();
        Assert.NotEmpty(plates.Shown);
        // No plate may span the x of any point; touching it with an edge is allowed. The check
        // before it is needed because an empty list would pass here.
        Assert.All(plates.Shown, plate => Assert.DoesNotContain(Columns(), column => plate.Box.X < column && column < plate.Box.Right));

        IEnumerable<float> Columns() => plates.Places.Select(place => Camera.Main(bench.World)!.WorldToScreen(place)).Select(pixel => ui.FromScreen(new(pixel.X, pixel.Y)).X);
    }

    /// <summary>More points than names find room, each with a twin, in a band as wide as a trunk.</summary>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(0.25f)]
    public void Names_of_a_crowd_of_points_use_the_whole_height_and_their_leaders_never_cross(float height)
    {
        using var bench = new AcuBench(Stomach);
        bench.View.Plates!.Entity.SetActive(false);
        // The fixed seed gives the same crowd on each run, so a failure can be repeated.
        var random = new Random(7);
        // Ninety points lie at x from 0 to 0.2, and each has a twin mirrored to the other side, so
        // the whole band is 0.4 wide. Their y runs from minus half to plus half the height.
        var plates = Show(bench, Enumerable.Range(0, 90).Select(_ => new Vector3(random.NextSingle() * 0.2f, (random.NextSingle() - 0.5f) * height, 0)), [-1, 1]);
        bench.Rest();
        var leaders = plates.Shown.Select(plate => (From: Bend(plate.Box, Place(plate.Sphere)), To: Place(plate.Sphere))).ToList();
        // The upper bound of 89 proves that at least one of the 90 points went without a name, so
        // the room was really used up; the lower bound guards against leaving too much of it free.
        Assert.InRange(leaders.Count, 39, 89);
        Assert.All(leaders, one => Assert.DoesNotContain(leaders, other => one != other && Cross(one, other)));

        // The var pattern matches whatever it is given, so it serves to name the pixel inside one
        // expression and the default is not reached.
        Vector2 Place(Entity sphere) => Camera.Main(bench.World)!.WorldToScreen(sphere.Transform.Position) is var pixel ? UIManager.Ui.FromScreen(new(pixel.X, pixel.Y)) : default;

        // The leader bends 36 units beside the plate, on the side facing the point and at half the
        // plate's height. For a plate starting at 500 and a point at 300, the bend is at 464.
        static Vector2 Bend(Rect box, Vector2 point) => new(point.X < box.X ? box.X - 36 : box.Right + 36, box.Y + box.Height / 2);

        // Two leaders cross when each one has the ends of the other on different sides.
        static bool Cross((Vector2 From, Vector2 To) one, (Vector2 From, Vector2 To) other) => Parts(one, other) && Parts(other, one);

        // The product is negative only for ends strictly on both sides, so leaders that merely
        // touch do not count.
        static bool Parts((Vector2 From, Vector2 To) line, (Vector2 From, Vector2 To) other) => Side(line, other.From) * Side(line, other.To) < 0;

        // The sign of the cross product tells the side. For a line from (0, 0) to (10, 0), the
        // point (5, 3) gives 30 and (5, -2) gives -20; their product is negative, so the line
        // parts them.
        static float Side((Vector2 From, Vector2 To) line, Vector2 point) =>
            (line.To.X - line.From.X) * (point.Y - line.From.Y) - (line.To.Y - line.From.Y) * (point.X - line.From.X);
    }

    /// <summary>A body with twins at both sides comes back to its pose, as far as that can be stored.</summary>
    [Fact]
    public void Names_stand_at_the_same_sides_when_a_view_is_opened_again()
    {
        using var bench = new AcuBench(Stomach);
        bench.View.Plates!.Entity.SetActive(false);
        // Points and twins mirror each other exactly, so both sides are equally good and a
        // rounding error could tip the choice. The y falls in steps of 0.018 from 0.36 to -0.342.
        var plates = Show(bench, Enumerable.Range(0, 40).Select(i => new Vector3(0.05f + i % 3 * 0.02f, 0.36f - i * 0.018f, 0)), [-1, 1]);
        bench.Rest();
        var before = Sides();
        // The shift stands for what is lost when a pose is stored, once in each direction, because
        // a tie may tip either way.
        foreach (var lost in new[] { 2e-7f, -2e-7f })
        {
            plates.Transform.LocalPosition = new Vector3(lost, lost, 0);
            plates.Refresh();
            bench.Rest();
            Assert.Equal(before, Sides());
        }

        // The name of a ball ends in its side, as in "Qiu_5.-1", so equal lists mean the same
        // twins in the same order.
        List<string> Sides() => [.. plates.Shown.Select(plate => plate.Sphere.Name)];
    }

    [Fact]
    public void Names_stay_in_their_column_while_the_body_turns()
    {
        using var bench = new AcuBench(Stomach);
        bench.View.Plates!.Entity.SetActive(false);
        var random = new Random(7);
        var plates = Show(bench, Enumerable.Range(0, 60).Select(_ => new Vector3(random.NextSingle() * 0.2f - 0.1f, random.NextSingle() * 0.7f - 0.35f, random.NextSingle() * 0.05f)), [1]);
        bench.Rest();
        var before = Columns();
        // Ten steps of 2 degrees make a turn of 20. Follow is called instead of Refresh, since
        // this is about names moving along and not about a new layout.
        for (var step = 0; step < 10; step++)
        {
            plates.Transform.RotateAround(plates.Transform.Position, Vector3.UnitY, 2);
            plates.Follow();
        }

        var now = Columns();
        // Some names may change or vanish in the turn, but more than nine in ten must keep their
        // side.
        Assert.True(before.Count(name => now.Contains(name)) > 0.9f * before.Count, $"{before.Count(name => now.Contains(name))} of {before.Count}");

        // A plate is at the right when it starts beyond the smallest right edge of all plates.
        // With a left column from 100 to 180, a plate at 600 is at the right and one at 100 is
        // not; with a single column none is.
        HashSet<(string Name, bool IsAtRight)> Columns() =>
            [.. plates.Shown.Select(plate => (plate.Sphere.Name, plate.Box.X > plates.Shown.Min(other => other.Box.Right)))];
    }

    /// <summary>Four points lie close together at the left edge of a body, as those of the lips in profile, and five at its right edge.</summary>
    [Fact]
    public void No_leader_of_few_names_runs_across_the_body_to_share_a_column()
    {
        using var bench = new AcuBench(Stomach);
        bench.View.Plates!.Entity.SetActive(false);
        // Four points at x -0.05 lie only 0.008 apart, from 0 to 0.024; five at x 0.05 lie 0.02
        // apart, from -0.04 to 0.04.
        var plates = Show(bench, Enumerable.Range(0, 9).Select(i => i < 4 ? new Vector3(-0.05f, i * 0.008f, 0) : new(0.05f, (i - 6) * 0.02f, 0)), [1]);
        bench.Rest();
        var middle = XOf(plates.Transform.Position);
        Assert.Equal(9, plates.Shown.Count());
        // Point and plate must lie on the same side of the middle, so that no leader passes over
        // the body.
        Assert.All(plates.Shown, plate => Assert.Equal(XOf(plate.Sphere.Transform.Position) < middle, plate.Box.X < middle));

        float XOf(Vector3 place) => UIManager.Ui.FromScreen(new(Camera.Main(bench.World)!.WorldToScreen(place).X, 0)).X;
    }

    [Fact]
    public void A_point_stays_until_the_last_of_its_lines_is_hidden()
    {
        // The added row gives the first line ST36 as well, a point that the stomach line has too.
        using var bench = new AcuBench("JM001", moreRows: "update acu_jl_buwei set qiu_list = 'Qiu_LU7,Qiu_ST36' where jl_id = 1");
        bench.Lines.SetLine(0, ACUStatus.Show);
        bench.Lines.SetLine(2, ACUStatus.Selelct);
        bench.Lines.SetLine(2, ACUStatus.Hide);
        Assert.Equal("thin1 Qiu_LU7 Qiu_ST36", bench.Seen);
        bench.Lines.SetLine(0, ACUStatus.Hide);
        Assert.Equal("", bench.Seen);
        // Making a hidden line current still selects it. Its JlId is 1 because ids are one above
        // the index.
        bench.Lines.SetCurrentLine(0);
        Assert.Equal(1, bench.Lines.SelectJl!.JlId);
    }

    [Fact]
    public void The_anatomy_comes_under_the_lines_also_when_it_loads_late_and_the_skin_returns_as_it_was()
    {
        using var bench = new AcuBench(Stomach);
        bench.Load("GG", "GuGu_L");
        bench.View.ShowYinCangZheDang(true);
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        // The skin comes back without the covering part, since the uncovering was on when the
        // anatomy was switched in.
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":false}""");
        Assert.Equal("PF_FuBu_L", bench.Parts);
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        // These parts load while the anatomy is already on, and must appear at once beside the
        // bones.
        bench.Load("JR", "GeJi");
        bench.Tap(bench.View.CurrentModelData["GuGu_L"].Entity);
        var anatomy = bench.Parts;
        // The pattern leaves open which of the two parts takes the tap; exactly one has to be
        // marked.
        Assert.Matches(@"^GuGu_L\* GeJi$|^GuGu_L GeJi\*$", anatomy);
        Assert.Contains(Points, bench.Seen);

        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":false}""");
        // The tap has ended the selection of the line, and with it the uncovering.
        Assert.Equal((Skin, false), (bench.Parts, bench.Lines.IsShowingYinCangZheDang()));
        bench.Send(SceneMessageCMD.SetAcu3DRightMenuState, """{"state":true}""");
        Assert.Equal(anatomy, bench.Parts);
    }

    [Fact]
    public void One_looks_through_the_arm_before_a_chosen_point_while_all_states_stay()
    {
        using var bench = new AcuBench(Stomach);
        bench.Load("integumentary_3", "PF_JianBu_L");
        bench.View.CurrenLoadBlueformSet!.FindDeep("ST36")!.Tag = "acuBelowArm";
        var (arm, parts) = (bench.View.CurrentModelData["PF_JianBu_L"].Entity.Get<MeshDrawing>()!, bench.Parts);
        bench.Send(SceneMessageCMD.SearchACU, "Qiu_ST36");
        // Switching the arm's own transparency on and off must not end the fading that the chosen
        // point asks for.
        bench.View.SetModelTrans("PF_JianBu_L", true);
        bench.View.SetModelTrans("PF_JianBu_L", false);
        // The listed states are as before the choice, so the fading is only in the look of the
        // arm.
        Assert.Equal((Design.FadedAlpha, parts), (arm.Look.Alpha, bench.Parts));
        bench.Send(SceneMessageCMD.SearchACU, "Qiu_ST35");
        Assert.Equal((1, parts), (arm.Look.Alpha, bench.Parts));
    }

    [Fact]
    public void A_line_of_parts_keeps_its_state_through_the_load_that_follows_the_set()
    {
        using var bench = new AcuBench("AA0100000N", moreRows: """
            insert into acu_jl_buwei (jl_id, type, jingjing, qiu_list) values (90, 'JingJin', 'PF_KWTM_ZheDang', '');
            update acu_noun set jl_list = '3,90' where noun_no = 'AA0100000N'
            """);
        Assert.Equal("PF_FuBu_L", bench.Parts);
        // Index 89 is the line with id 90. Its part was hidden until now and has to come out
        // selected, while the other skin part gets a different mark.
        bench.Lines.SetLine(89, ACUStatus.Selelct);
        Assert.StartsWith("PF_FuBu_L~ PF_KWTM_ZheDang*", bench.Parts);
    }

    /// <summary>
    /// Plates that collide move as a group by the mean of their errors. Three wanted at 100 with
    /// offsets 0, 10 and 20 would start at 100, 90 and 80, so the group starts at 90 and gives 90,
    /// 100, 110, while 300 stays. A group that would pass 0 or 400 is pushed back to that limit.
    /// </summary>
    [Theory]
    [InlineData(new float[] { 50, 300 }, new float[] { 50, 300 })]
    [InlineData(new float[] { 100, 100, 100, 300 }, new float[] { 90, 100, 110, 300 })]
    [InlineData(new float[] { -20, 0, 395, 500 }, new float[] { 0, 10, 390, 400 })]
    [InlineData(new float[] { 100, 100, 100, 100, 300 }, new float[] { 80, 90, 100, 130, 300 })]
    public void Plates_move_no_further_than_they_must_to_keep_apart_and_on_the_screen(float[] wanted, float[] placed)
    {
        // Only the fourth is a tall one.
        PlateColumn.Spread(wanted, [.. new float[] { 0, 10, 20, wanted.Length > 4 ? 50 : 30, 80 }.Take(wanted.Length)], 0, 400);
        // Spread writes the result into the array that it was given, so wanted now holds the
        // placed values.
        Assert.Equal(placed, wanted);
    }

    [Fact]
    public void The_tables_have_every_point_and_a_typed_quote_is_only_a_letter()
    {
        using var bench = new AcuBench(null);
        var dao = new AcuDaoImpl();
        // One count for each line in the order of the list, so a point lost from the tables shows
        // up at its line.
        Assert.Equal([11, 20, 45, 21, 9, 19, 67, 27, 9, 23, 44, 14, 28, 24], dao.GetAllJlList("JM001").Select(line => dao.GetAllAcuWithJlNo(line.Text("noun_no")).Count));
        Assert.Equal(361 + 24 + 20 + 12, ACUQiuMenuListDefined.Instance.GetAcuSubmodelBygroup_no("ACUBW001").Count);
        Assert.Equal(["手阳明大肠经 手三里", "足阳明胃经 足三里"], dao.searchAcu("三里", "JM001").Select(line => $"{line.nounName} {line.acuList.Single().name}"));
        Assert.Equal("Qiu_ST36", dao.QueryAllAcuWithStr("'AA0100001N','AA0100003N'", "三里").Single()["qiu"]);
        Assert.Equal("足三里", dao.searchAcu("st-36", "JM001").Single().acuList.Single().name);
        // If the quote ended the text inside the query, the rest would be a condition that is true
        // for any row, and points would be found.
        Assert.Empty(dao.searchAcu("' or '1'='1", "JM001"));
        Assert.Empty(dao.SearchOtherNames("' or '1'='1", "JM001"));
        Assert.Equal("AA0100011N", dao.getSearchAcuData("风池", "")!["no"]);
        Assert.Equal("足阳明胃经", dao.SearchAcuParent("Zhen_ST36", "JM001")!.jmName);
    }

    /// <summary>
    /// Each row types a form that the chosen language does not display: pinyin with or without
    /// tones, traditional characters, another romanization, a code, or full-width letters.
    /// </summary>
    [Theory]
    [InlineData("cn", "Zu san li", "足三里")]
    [InlineData("cn", "Zú sānlǐ", "足三里")]
    [InlineData("cn", "陽陵泉", "阳陵泉")]
    [InlineData("en", "足三里", "Zusanli")]
    [InlineData("en", "zúsānlǐ", "Zusanli")]
    [InlineData("en", "中渚", "Zhongzhu")]
    [InlineData("en", "P6", "Neiguan")]
    [InlineData("cn", "合谷LI4", "合谷")]
    [InlineData("cn", "Tsu San Li", "足三里")]
    [InlineData("en", "ＳＴ３６", "Zusanli")]
    public void A_point_is_found_by_the_names_that_are_not_shown(string language, string typed, string found)
    {
        using var bench = new AcuBench(null);
        MultiLanguageSystem.Instance.SetLanguage(language);
        // Both Single calls matter: the text must lead to one line and in it to one point. The
        // name returned follows the language set just before.
        Assert.Equal(found, Assert.Single(Assert.Single(new AcuDaoImpl().SearchOtherNames(typed, "JM001")).acuList).name);
    }

    /// <summary>
    /// Builds a set as the loader would leave it, one entity per place with a plate and a ball for
    /// each side, and attaches fresh plates to it. Side -1 mirrors x, so a place at 0.1 gives balls
    /// at -0.1 and 0.1.
    /// </summary>
    private static AcuPlates Show(AcuBench bench, IEnumerable<Vector3> places, int[] sides, Quaternion? turn = null)
    {
        var set = new Entity(bench.World, "Set", bench.View.ModelOperatorHandle!.modelParent);
        var points = new Entity(bench.World, "Points", set);
        foreach (var (i, place) in places.Index())
        {
            var point = new Entity(bench.World, $"P{i}", points);
            // The entity is not kept, because naming its parent already puts it into the tree.
            _ = new Entity(bench.World, $"Pai_{i}", point) { Tag = ACUData.PlateTag };
            foreach (var side in sides)
            {
                var ball = new Entity(bench.World, $"Qiu_{i}.{side}", point) { Tag = ACUData.SphereTag };
                ball.Transform.LocalPosition = place with { X = side * place.X };
                ball.Transform.LocalRotation = turn ?? Quaternion.Identity;
            }
        }
        // ACUData.Of reads the finished tree, so all balls must have been made before.
        var infos = ACUData.Of(set)!.qiu.DistinctBy(ball => ball.Name).Select(ball => new ACUPointInfo(ball, ACUStatus.Hide, _ => { })).ToList();
        // The infos are made hidden and have to be shown before the plates are built, or there
        // would be nothing to name.
        foreach (var info in infos) info.Show(AcuLineOutlineState.None);
        return set.AddComponent(new AcuPlates(infos, _ => null));
    }
}
