/*
 * Tests the bone landmarks in three uses: as a level of the whole skeleton, as a single structure
 * opened by the host, and as areas laid over some parts of an ordinary view. Each test changes the
 * mode through BzjgFunctionTypeCtrl, taps landmarks, and then checks that leaving restores the
 * shown parts and the painting. Ordinary taps are held back while a structure is open and must
 * arrive again afterwards. A last test reads the rows directly through the data class.
 */
using Osmer.Special;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Special;

public sealed class LandmarkTests : IDisposable
{
    private readonly AreaBench bench = new();

    private static BzjgFunctionTypeCtrl Controller => BzjgFunctionTypeCtrl.Instance;

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_level_of_the_skeleton_paints_the_bones_and_the_plain_one_takes_all_back()
    {
        // Kept so that the return to the plain level can be compared with the exact view from
        // before.
        var plain = bench.Views.Shown;
        bench.Views.Hear(() => Controller.ChangeModelMat("BZ"));
        Assert.Equal("Arm Crest_1 Crest_2 Head_1 Head_2 Hole Leg", bench.Views.Shown);
        Assert.Equal("Arm", bench.Painted);

        Assert.Equal("GXBZ", Tap("Crest_2"));
        Assert.Equal("+Arm +Leg Arm", bench.Painted);
        // The second tap on Hole tells the host nothing, yet Hole stays picked.
        Assert.Equal(("GXBZ", ""), (Tap("Hole"), Tap("Hole")));
        Assert.Equal("Arm", bench.Painted);
        Assert.Contains("Hole*", bench.Views.Shown);
        Assert.Equal("ClickBlank", Tap("-"));
        Assert.DoesNotContain("*", bench.Views.Shown);

        // Leaves a landmark picked, so the plain level has a pick and its pictures to clear as
        // well as the paint.
        Tap("Crest_1");
        bench.Views.Hear(() => Controller.ChangeModelMat("PT"));
        Assert.Equal((plain, ""), (bench.Views.Shown, bench.Painted));
        Assert.True(OrdinaryTapsArrive());
    }

    [Fact]
    public void Back_from_a_second_structure_brings_the_view_from_before_the_first()
    {
        // Makes the state to be restored differ from that of a freshly opened view.
        bench.Views.Tap("Head_1");
        var before = bench.Views.Shown;
        Assert.StartsWith("openSubScene", Open("Arm"));
        // The second structure opens without a way back in between. The state to return to must
        // stay the one from before Arm.
        Open("Leg");
        Assert.Equal("Crest_2 Leg", bench.Views.Shown);
        Assert.False(OrdinaryTapsArrive());
        Assert.Contains("'Leg'", LoadMarker.Instance.handleSceneParam(SceneTYPE.BONE_Form));

        Assert.StartsWith("exitSubScene", bench.Views.Command("back"));
        Assert.Equal("", LoadMarker.Instance.handleSceneParam(SceneTYPE.BONE_Form));
        Assert.Equal((before, ""), (bench.Views.Shown, bench.Painted));
        Assert.True(OrdinaryTapsArrive());
    }

    [Fact]
    public void Another_view_ends_the_structure_and_a_broken_request_opens_none()
    {
        // The text breaks off after the key, so it cannot be parsed; the host hears nothing and no
        // structure opens.
        Assert.Equal("", bench.Views.Hear(() => Controller.Single.InitSingleData("{\"veva_bzjg\":", TypeInfoData.Landmarks)));
        Open("Arm");
        // No "back" is sent: opening the other view has to end the structure by itself.
        bench.Views.Open("NERVE");
        Assert.Equal(("Nerve", "", false), (bench.Views.Shown, bench.Painted, Controller.IsSingleMode));
        Assert.Null(SceneManagement.instance.CurrentSubScene);
    }

    [Fact]
    public void Areas_lie_over_some_parts_of_the_view_until_they_are_taken_off()
    {
        var plain = bench.Views.Shown;
        bench.Views.Hear(() => Tick.StartTasklingInvoke(Controller.Single.InitBZJGOnModels(["Leg"], "GXBZ", "BZ", null)));
        Assert.Contains("Crest_2", bench.Views.Shown);
        Assert.Equal("GXBZ", Tap("Crest_2"));

        bench.Views.Hear(() => Controller.Single.ExitBZJG(false));
        Assert.Equal((plain, ""), (bench.Views.Shown, bench.Painted));
        Assert.True(OrdinaryTapsArrive());
    }

    [Fact]
    public void Rows_come_without_quotes_and_an_absent_key_finds_nothing()
    {
        var dao = new ResBzjgDaoImpl();
        Assert.Equal(["the crest", "crest"], dao.queryVevaBzjg(null, "Leg", "1,1,1", "BZ")!.Select(row => row.sm_ch_name));
        // The word "null" counts as no name, just like an empty or blank one.
        Assert.All(new[] { "", " ", "null" }, name => Assert.Null(dao.queryVevaBzjgsByPzk(name, "BZ")));
        // The apostrophe would end a quoted SQL text early; the lookup must still find Crest_2
        // through Leg.
        Assert.Equal(("Crest_2", ""), (dao.querypzkBySmName("Leg,O'Neil", "BZ", true), dao.querypzkBySmName("Leg", "JG", false)));
    }

    /// <summary>
    /// Puts a handler of its own into the queue of single taps, sends one tap through and reports
    /// whether it came. The handler is removed at the end, so a later call starts clean.
    /// </summary>
    private static bool OrdinaryTapsArrive()
    {
        var (taps, arrived) = (EventController.Instance.oneClickEventQueue, false);
        taps.addController("test", _ => arrived = true, WINDOWS_MODE.FULLSCREEN);
        taps.Execute(default, WINDOWS_MODE.IN_MODEL_WIN);
        taps.finalEXEC();
        taps.removeController("test", (Action<System.Numerics.Vector3>?)null);
        return arrived;
    }

    private string Tap(string name) => bench.Views.Hear(() => Controller.Pick(AreaBench.Hit(name, SceneTYPE.ALL_BONE_Form)));

    /// <summary>
    /// With three dollar signs only triple braces are filled in, so the braces of the JSON stay as
    /// they are. For Arm the inner list becomes {'Arm':-1}, a text within the JSON.
    /// </summary>
    private string Open(string bone) => bench.Views.Hear(() => Controller.Single.InitSingleData(
        $$$"""{"veva_bzjg":{"type":"BZ","rgb":"1,1,1"},"veva_noun":{"submodelList":"{'{{{bone}}}':-1}"}}"""));
}
