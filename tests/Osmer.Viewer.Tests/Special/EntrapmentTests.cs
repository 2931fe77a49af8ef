/*
 * Exercises the pages on trapped nerves: the nerve with its muscles, then its points, then the
 * regions a point affects. The constructor writes the model sets and opens the Median nerve, so
 * each test starts from there with Nerve in view. Host commands go in through the bench, and
 * results are read from the shown parts, from the sets under the loader's parent and from
 * SJKYCtrl. Sets load over several frames, so a test must wait for them before it looks, unless
 * leaving too early is its subject.
 */
using Osmer.Acupuncture;
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

public sealed class EntrapmentTests : IDisposable
{
    /// <summary>
    /// Wrist names three regions, of which "lost" gets no model file, and Elbow names none.
    /// </summary>
    private readonly NerveBench bench = new("KAYA", """
        create table veva_kaya_nerve (id integer, nevel_no text, ch_name text, load_nerve text, info text, muscle text, load_muscle text,
            noun_no text, camera_params text, dingwei_video_url text);
        create table veva_kaya_info (id integer, nevel_no text, kay_ch_name text, kaya_no text, zhengzhuang text, kayawu text,
            yinxiangbuwei_no text, camera_params text, quyu_camera_params text);
        insert into veva_kaya_nerve (id, nevel_no, ch_name, load_nerve) values (1, 'Median', '正中神经', 'Nerve'), (2, 'Ulnar', '尺神经', 'Other');
        insert into veva_kaya_info (id, nevel_no, kaya_no, yinxiangbuwei_no) values (1, 'Median', 'Wrist', 'palm,lost,tips'), (2, 'Median', 'Elbow', '');
        """, "Other", "Thumb");

    public EntrapmentTests()
    {
        // The files must be there before a page asks for them. The set is called Median like the
        // nerve, and its parts are called like the points.
        bench.AddSet("Median", "Wrist", "Elbow");
        foreach (var (set, part) in new[] { ("palm", "Palm"), ("tips", "Tips") }) bench.AddSet(set, part);
        bench.Click("Median");
    }

    /// <summary>The models that the pages have brought along.</summary>
    private string Brought => string.Join(' ', bench.Views.Loader.modelParent.Children.Select(set => set.Name).Where(name => name is "Median" or "palm" or "tips"));

    private Model Thumb => bench.Views.Registry.allModelData["Thumb"];

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// In the last case both commands ask for Thumb. Taking back the kayaMuscle choice removes Arm,
    /// but Thumb stays because connectMuscle still holds it.
    /// </summary>
    [Theory]
    [InlineData("connectMuscle Thumb", "Nerve Thumb")]
    [InlineData("connectMuscle Thumb;connectMuscle Arm", "Nerve")]
    [InlineData("consoleConnectMuscle ;consoleKaYaMuscle ;connectMuscle Thumb;kayaMuscle Arm", "Arm Nerve Thumb")]
    [InlineData("connectMuscle Thumb;kayaMuscle Thumb,Arm;consoleKaYaMuscle ", "Nerve Thumb")]
    public void The_muscle_commands_are_toggles(string commands, string shown)
    {
        // The space at the end of a command without data makes Split return an empty second piece,
        // so command[1] exists.
        foreach (var command in commands.Split(';').Select(command => command.Split(' '))) bench.Views.Command(command[0], command[1]);
        Assert.Equal(shown, bench.Views.Shown);
    }

    [Fact]
    public void Another_nerve_takes_the_place_of_the_first_and_of_its_muscles()
    {
        bench.Views.Command("connectMuscle", "Thumb");
        Assert.Equal("Other", bench.Click("Ulnar"));
    }

    [Fact]
    public void What_the_bar_hid_comes_back_after_the_selection_has_ended_unless_it_is_switched_off()
    {
        UIFunction.Create(ViewerContext.Current.World);
        bench.Views.Command("connectMuscle", "Thumb");
        // Hiding comes first in the tuple and leaves Nerve alone. With the selection ended, the
        // next click on the same button brings Thumb back.
        Assert.Equal(("Nerve", "Nerve Thumb"), (HideByBar("Thumb"), bench.Click("HideSeleteBtn")));
        HideByBar("Thumb");
        // Thumb is switched off while the bar has it hidden, so nothing is left for the bar to
        // bring back and its state must be false.
        bench.Views.Command("connectMuscle", "Thumb");
        Assert.Equal((false, "Nerve"), (ListeningBar.Current.Instance!.handleHideSelectBtnState(), bench.Views.Shown));
    }

    [Fact]
    public void Points_are_there_once_and_the_regions_open_although_one_is_missing()
    {
        OpenPoints();
        // The wait ends at once here because Median is already present. A set added twice would
        // show up as a second "Median" in Brought.
        OpenPoints();
        // The last click wins: Wrist is selected and Elbow is not.
        bench.Click("Elbow Wrist");
        Assert.Equal([true, false], ((string[])["Wrist", "Elbow"]).Select(point => bench.Views.Loader.modelParent.FindDeep(point)!.Get<ModelBtoHigh>()!.isSelected));
        bench.Views.Command("yingxiangbuwei");
        bench.Views.WaitFor(() => bench.Shown("backQYUI") is not null);
        // "lost" stands between the other two in the row, so tips arrives only if the missing file
        // does not stop the rest.
        Assert.Equal("Median palm tips", Brought);

        // Hear runs the step before Brought is read. BackKY gives back the regions and keeps the
        // points; BackSJ then gives back the points.
        Assert.Equal(("backKY", "Median"), (bench.Views.Hear(SJKYCtrl.instance.BackKY), Brought));
        Assert.Equal(("backSJ", ""), (bench.Views.Hear(SJKYCtrl.instance.BackSJ), Brought));
    }

    [Fact]
    public void Nerve_point_and_regions_come_back_in_a_view_that_is_opened_anew()
    {
        bench.Views.Command("connectMuscle", "Thumb");
        Assert.Equal("Nerve Thumb", bench.OpenAgain());

        OpenPoints();
        bench.Click("Wrist");
        bench.Views.Command("yingxiangbuwei");
        bench.Views.WaitFor(() => bench.Shown("backQYUI") is not null);
        bench.OpenAgain();
        Assert.Equal(("Median palm tips", "Wrist"), (Brought, SJKYCtrl.instance.old_veva_Kaya_Info?.kaya_no));
    }

    [Theory]
    [InlineData("AlphaSeleteBtn", "Nerve Thumb*", true)]
    [InlineData("HideSeleteBtn", "Nerve", false)]
    public void What_was_done_to_a_tapped_muscle_can_be_taken_back_in_a_view_that_is_opened_anew(string button, string shown, bool isFaded)
    {
        UIFunction.Create(ViewerContext.Current.World);
        bench.Views.Command("connectMuscle", "Thumb");
        bench.Views.Tap("Thumb");
        bench.Click(button);
        Assert.Equal(shown, bench.OpenAgain());
        // IsMixed tells the two buttons apart: a faded muscle is still shown, a hidden one is not.
        Assert.Equal(isFaded, Thumb.IsMixed);
        Assert.True(Button().Selected);
        // The same button undoes either change, and the muscle returns still tapped.
        Assert.Equal("Nerve Thumb*", bench.Click(button));
        Assert.False(Thumb.IsMixed || Button().Selected);

        // Looks the button up on every call, so the state is that of the button on screen after
        // the view was reopened.
        UiButton Button() => (UiButton)bench.Shown(button)!;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_that_arrive_after_their_page_was_left_are_given_back(bool leavesView)
    {
        // OpenPoints would wait for the set; here the page has to be left while Median is still
        // loading.
        SJKYCtrl.instance.ShowKAYAModel();
        if (leavesView) bench.Views.Open("BODY");
        else SJKYCtrl.instance.BackSJ();

        // The same file, asked for later, is the measure of how long it takes.
        var later = PartSet.LoadAsync(Path.Combine(ViewerContext.Current.ModelFolder, "Median.glb"));
        bench.Views.WaitFor(() => later.IsCompleted);
        bench.Views.Settle();
        Assert.Equal(("", null), (Brought, bench.Shown("Wrist")));
    }

    /// <summary>
    /// Selects the part, hides it with the bar and ends the selection, so that the next click on
    /// the button meets nothing selected.
    /// </summary>
    private string HideByBar(string part)
    {
        bench.Views.Registry.ChooseModel(bench.Views.Registry.allModelData[part]);
        bench.Views.Settle();
        bench.Click("HideSeleteBtn");
        bench.Views.Registry.CancleSelect();
        bench.Views.Settle();
        return bench.Views.Shown;
    }

    private void OpenPoints()
    {
        bench.Views.Command("kayaModel");
        bench.Views.WaitFor(() => Brought.Length > 0);
    }
}
