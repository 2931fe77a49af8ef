/*
 * Tests the level that shows where a muscle starts and ends. A tap on a box leads from the box's
 * row to its colour, from the colour to the muscle's row, and from there to the bones to paint,
 * while the whole muscle shows for a short time. The constructor sets up rows, boxes and pictures
 * and then switches to the level. Time passes only when a test moves the clock through Pass.
 */
using Osmer.Special;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Special;

/// <summary>The skeleton's fifth level, with a muscle of two heads that runs from the arm to the leg.</summary>
public sealed class OriginTests : IDisposable
{
    private readonly AreaBench bench = new();

    /// <summary>
    /// Q_1 has colour 1, which is the qrgb of Head_1, so its list is Arm and Leg; H_1 has colour 2,
    /// the zrgb, so its list is Leg alone. The level is switched on last, when rows, boxes and
    /// pictures are in place.
    /// </summary>
    public OriginTests()
    {
        SampleContent.Run(bench.Views.Content.ChinesePath, """
            create table veva_rgb_split_img (split_id integer, split_name text, x text, y text, width text, rgb text, split_type text, material_name text, pengzhuangkuang text);
            insert into veva_rgb_split_img (split_name, rgb, split_type, pengzhuangkuang) values ('biceps', '1', 'QZD', 'Q_1'), ('biceps', '2', 'QZD', 'H_1');
            create table veva_rgb (mod_name text, ch_name text, en_name text, qr text, qb text, qg text, zr text, zb text, zg text, start_desc text, stop_desc text,
                camera_params text, load_model_list text, start_model text, stop_model text, qrgb text, zrgb text, q_load_model_list text, s_load_model_list text);
            insert into veva_rgb (mod_name, qrgb, zrgb, q_load_model_list, s_load_model_list) values ('Head_1', '1', '2', 'Arm,Leg', 'Leg');
            """);
        // NoRow is a box without a row in the table, for the case where a tap finds nothing.
        bench.AddSet("JiRouQiZhiDian", "Q_1", "H_1", "NoRow");
        bench.AddPictures("biceps_Arm", "biceps_Leg");
        bench.Views.Hear(() => BzjgFunctionTypeCtrl.Instance.ChangeModelMat("QZD"));
    }

    private static Model Muscle => ModelControll.AllParts["Head_2"];

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData("Q_1", "SSP", "+Arm +Leg")]
    [InlineData("H_1", "SSP", "+Leg")]
    [InlineData("NoRow", "", "")]
    public void A_box_paints_the_bones_of_its_own_list(string box, string heard, string painted)
    {
        Assert.Equal((heard, painted), (TapBox(box), bench.Painted));
        // The box can be hit but is not drawn.
        Assert.False(AreaBench.Hit(box)!.Get<MeshDrawing>()!.Enabled);
    }

    [Fact]
    public void The_whole_muscle_shows_for_three_seconds()
    {
        TapBox("Q_1");
        Assert.True(Muscle is { isActive: true, isTranslucent: true });
        // Just over the three seconds, so the timer has surely run out.
        Pass(3.1);
        Assert.False(Muscle.isActive);
    }

    [Fact]
    public void A_tap_beside_the_body_clears_all_and_no_timer_hides_what_is_shown_later()
    {
        TapBox("Q_1");
        Assert.Equal("CancelQzdHight ClickBlank", bench.Views.Hear(() => NewQZDCtrl.instance.Pick(null)));
        Assert.Equal(("", false), (bench.Painted, Muscle.isActive));
        // Shown by other means after the clearing. A timer still running from the first tap would
        // hide it within the next 3.1 seconds.
        Muscle.BecomeDisplay();
        Pass(3.1);
        Assert.True(Muscle is { isActive: true, isTranslucent: false });
    }

    [Fact]
    public void The_host_leaves_the_module_and_the_muscle_stays()
    {
        TapBox("Q_1");
        bench.Views.Command("UnloadMemory");
        Pass(3.1);
        // Unloading takes the paint off and ends the timer too, so the muscle is still active
        // after its time.
        Assert.Equal(("", true), (bench.Painted, Muscle.isActive));
    }

    /// <summary>
    /// Moves the clock in steps of a tenth of a second with a frame after each, so that timers are
    /// served as in a running view.
    /// </summary>
    private static void Pass(double seconds)
    {
        var world = ViewerContext.Current.World;
        for (var end = world.Clock.GameTime + seconds; world.Clock.GameTime < end; world.Frame()) world.Clock.Advance(0.1);
    }

    private string TapBox(string name) => bench.Views.Hear(() => NewQZDCtrl.instance.Pick(AreaBench.Hit(name, SceneTYPE.ALL_START_STOP)));
}
