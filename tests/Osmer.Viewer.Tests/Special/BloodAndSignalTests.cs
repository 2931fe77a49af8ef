/*
 * Checks the circulatory view with its buttons and texts, the pulse of the blood, the beat and
 * valves of the heart, and the opening of a nerve signal by id. Pulse and beat are tested on bare
 * entities in a TestViewer, the rest on a NerveBench with tables and named parts. Movement is
 * sampled frame by frame and judged by texture, scale or the parts drawn. BloodPulses.Period is
 * the measure by which moments of the heartbeat are compared.
 */
using System.Numerics;
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

public sealed class BloodAndSignalTests
{
    /// <summary>
    /// No row of ChoiceConditions names this part, yet it must appear together with the blood of
    /// the heart.
    /// </summary>
    private const string Wall = "xy_xy_XunHuan_XueYe_xingzang_010";

    [Fact]
    public void The_walls_close_with_the_blood_of_the_heart_and_a_vessel_has_the_text_that_its_row_points_to()
    {
        // 'Gone' has no model and must simply drop out. Body has two rows, and only the first
        // points to another part, Leg.
        using var bench = new NerveBench("CirculatorySystem", """
            create table ChoiceConditions (choiceid text, name text, modelnames text);
            create table PC_CirculatorySystem (sm_name text, sm_ch_name text, sm_en_name text, sm_description text, relativedName text);
            insert into ChoiceConditions values ('10001', '', 'Gone,Body'), ('10002', '', 'Lungs'), ('10003', '', 'Heart');
            insert into PC_CirculatorySystem values ('Body', 'own', '', '', 'Leg'), ('Body', 'second', '', '', '');
            """, "Body", "Lungs", "Heart", Wall);
        Assert.Equal("Body Heart Lungs", bench.Views.Shown);
        Assert.Equal($"Body {Wall}", bench.Click("button-xinzangnei button-feixunhuan"));

        bench.Views.Tap("Body");
        // The text is neither 'own' nor 'second': the first row's relativedName leads to Leg,
        // whose name is shown instead.
        Assert.Equal("股骨", ((UiText)bench.Shown("AcuName")!).Text);

        // Walls that are off only for a while stand in no snapshot.
        Assert.Equal(("Body* Heart", "股骨"), (bench.Click("button-xinzangnei"), bench.TextOf("AcuName")));
        Assert.Equal(("Body* Heart", "股骨"), (bench.OpenAgain(), bench.TextOf("AcuName")));
        // The reset is looked up by the name of the main scene, and it must also take away the
        // text of the picked part.
        ToolbarFeatures.Current.MainSceneResets["CirculatorySystem"]();
        bench.Views.Settle();
        Assert.Null(bench.Shown("AcuName"));
    }

    /// <summary>The mesh of the blood counts its pulses on from the heart, or towards it.</summary>
    [Fact]
    public void A_pulse_runs_on_the_way_in_which_the_blood_counts_them()
    {
        using var viewer = new TestViewer();
        var blood = new Entity(viewer.World, "blood");
        var drawing = blood.AddComponent(new MeshDrawing());
        blood.AddComponent<BloodPulses>();
        // One frame has to run before Head, which reads the texture of the drawing.
        viewer.Frames();
        var start = Head();
        viewer.Frames(10);
        // The head may wrap round the texture. With a width of 64, a move from 60 to 3 gives (3 -
        // 60 + 64) % 64 = 7, whereas a pulse running backwards by 7 would give 57 and fail.
        Assert.InRange((Head() - start + drawing.Texture!.Width) % drawing.Texture.Width, 1, 10);

        // Pixels take four bytes each, so 4 * x is the first channel of the top row; its greatest
        // value marks the head.
        int Head() => Enumerable.Range(0, drawing.Texture!.Width).MaxBy(x => drawing.Texture.Picture!.Pixels[4 * x]);
    }

    [Fact]
    public void The_atria_of_a_heart_tighten_before_its_ventricles_once_with_each_pulse()
    {
        using var viewer = new TestViewer();
        var heart = new Entity(viewer.World, "heart");
        // The atrium is centred at a height of 1.25 and the ventricle at 1.15. Their order in the
        // list gives the indices 0 and 1 used below.
        var chambers = new[] { ("XYXH_YouXinFang", 0.05f), ("XYXH_YouXinShi", -0.05f) }.Select(chamber => new Entity(viewer.World, chamber.Item1, heart)
        {
            Transform = { LocalPosition = new Vector3(0.3f, 1.2f + chamber.Item2, 0) },
        }).ToList();
        foreach (var chamber in chambers) chamber.AddComponent(new MeshDrawing { Mesh = MeshShapes.Ball(0.04f) });
        heart.AddComponent<HeartBeat>();
        var (sizes, times) = (new List<float[]>(), new List<double>());
        for (var i = 0; i < 120; i++)
        {
            viewer.Frames();
            times.Add(viewer.World.Clock.GameTime);
            // The determinant is the scale of the volume, so squeezing along any axis lowers it.
            // Sizes and times grow together and share their index.
            sizes.Add([.. chambers.Select(chamber => chamber.Transform.LocalToWorld.GetDeterminant())]);
        }

        // The period is added so that the remainder can't be negative. If it were 0.8, an atrium
        // at 0.7 and a ventricle at 0.1 would give 0.2, a correct lead across the end of a pulse.
        Assert.InRange((Tightest(1) - Tightest(0) + BloodPulses.Period) % BloodPulses.Period, 0.1, 0.4);
        // For an even squeeze, these bounds mean a length between about 0.965 and 0.995 of the
        // full one: visible but slight.
        Assert.All(chambers.Index(), chamber => Assert.InRange(sizes.Min(one => one[chamber.Index]) / sizes.Max(one => one[chamber.Index]), 0.9f, 0.985f));

        double Tightest(int chamber) => times[Enumerable.Range(0, sizes.Count).MinBy(i => sizes[i][chamber])] % BloodPulses.Period;
    }

    [Fact]
    public void A_valve_is_open_while_blood_runs_through_it_and_the_two_of_a_chamber_are_never_open_together()
    {
        // The plain part of the inlet is its open form and _Guan replaces it when shut; the plain
        // part of the outlet is its shut form and _Kai replaces it when open.
        const string In = "ErJianBan", Out = "BanMo_ZhuDongMai", Shut = In + "_Guan", Open = Out + "_Kai", BloodIn = "XueYe_ErJianBan", BloodOut = "XueYe_ZhuDongMaiBan";
        using var bench = new NerveBench("CirculatorySystem", """
            create table ChoiceConditions (choiceid text, name text, modelnames text);
            create table PC_CirculatorySystem (sm_name text, sm_ch_name text, sm_en_name text, sm_description text, relativedName text);
            insert into ChoiceConditions values ('10003', '', 'ErJianBan,BanMo_ZhuDongMai,XueYe_ErJianBan,XueYe_ZhuDongMaiBan,ErJianBan_Guan,BanMo_ZhuDongMai_Kai');
            """, In, Out, Shut, Open, BloodIn, BloodOut);
        var viewer = bench.Views.Content.Viewer;
        var valves = new Entity(viewer.World, "heart").AddComponent<HeartValves>();
        // The set keeps each combination once, so the test covers which states occur, not their
        // order or length.
        var seen = new HashSet<string>();
        for (var i = 0; i < 90; i++)
        {
            viewer.Frames();
            seen.Add(string.Join(' ', new[] { In, Shut, BloodIn, Out, Open, BloodOut }.Where(IsDrawn)));
        }

        // Blood runs in, both valves are shut, or blood runs out. Any other mixture, even for one
        // frame, would add an entry and fail.
        Assert.Equal([$"{In} {BloodIn} {Out}", $"{Shut} {Out}", $"{Shut} {Open} {BloodOut}"], seen.Order());
        bench.Click("button-xinzangnei");
        viewer.Frames();
        // The extra frame shows that the running valves don't bring back parts that the button has
        // taken away.
        Assert.DoesNotContain(true, new[] { In, Shut, Out, Open }.Select(IsDrawn));
        valves.Enabled = false;
        // Switching the component off must give back both plain drawings. Only Enabled is checked,
        // as the entities themselves may still be inactive.
        Assert.True(DrawingOf(Out).Enabled && DrawingOf(In).Enabled);

        MeshDrawing DrawingOf(string name) => ModelControll.instance!.allModelData[name].Entity.Get<MeshDrawing>()!;

        bool IsDrawn(string name) => DrawingOf(name) is { Enabled: true, Entity.ActiveInHierarchy: true };
    }

    /// <summary>
    /// 70000 cut to 16 bits would be 70000 - 65536 = 4464, so that id must find nothing. An id that
    /// isn't a number must show nothing either.
    /// </summary>
    [Theory]
    [InlineData("70000", "Arm Spark")]
    [InlineData("4464", "")]
    [InlineData("x", "")]
    public void A_signal_is_found_by_an_id_of_32_bits(string id, string shown)
    {
        using var bench = new NerveBench("NerveConduction", """
            create table nerve_conduction_relation (nerveConductionId integer, nerveConductionVideoNo text, nounNo text, nerveConductionStageTime text,
                cameraParams text, showModelList text, menuName text, menuType text);
            insert into nerve_conduction_relation (nerveConductionId, nounNo, showModelList) values (70000, 'VIEW', 'Spark,Arm');
            """, "Spark");
        bench.Views.Command("OpenNerveConductionSt", id);
        bench.Views.WaitFor(() => !Viewer.Scene.ViewSwitch.Current.IsOpening);
        bench.Views.Settle();
        Assert.Equal(shown, bench.Views.Shown);
    }
}
