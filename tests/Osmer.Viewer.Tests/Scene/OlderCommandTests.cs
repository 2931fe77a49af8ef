/*
 * Plays button clicks, host commands and taps against one body and checks that they share a single
 * state. Steps are words that Do turns into a click, a tap, a mode switch or a command, and it
 * waits for the view to settle after each one. Looks tells which parts are seen, lit or faded, and
 * LitButtons which modes the toolbar shows; most checks compare the two together. Further tests
 * cover recorded lessons, undo, the movement of the body and the canvas for parts that stand
 * alone.
 */
using Osmer.Features;
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>What buttons, host and taps do together in a view without a scene.</summary>
public sealed class OlderCommandTests : IDisposable
{
    /// <summary>
    /// The added update names a region for the parts, such as "Arm region", which the undo test
    /// later expects on the little map.
    /// </summary>
    private readonly OlderViewBench bench = new("update veva_submodel set partion_name = sm_name || ' region';");
    private readonly UIFunction toolbar;

    public OlderCommandTests()
    {
        var neighbours = bench.Content.Viewer.Context.Neighbours;
        _ = new UiSystem(bench.Registry.World, UiFolder.Find());
        // Features are plugged in before the neighbours' interface is initialized, and the toolbar
        // is created when both are done. BODY is opened last, so all of them are in place for its
        // loading.
        FeatureList.PlugIn(neighbours);
        neighbours.Ui.Initialize();
        neighbours.Snapshots = ShotManager.instance;
        bench.Content.Viewer.Root.AddComponent<RecordManager>();
        toolbar = UIFunction.Create(bench.Registry.World);
        UIManager.InitScreenOrientation(true);
        bench.Open("BODY");
        toolbar.SetMainCanvasActive(true);
    }

    /// <summary>The parts that can be seen: lit ones with a star, faded ones with a tilde.</summary>
    private string Looks => string.Join(' ', bench.Registry.allModelData.Values.Where(part => part.Entity.ActiveInHierarchy)
        .Select(part => part.Entity.Name + (part.isSeleted ? "*" : "") + (part.isTranslucent || part.IsMixed ? "~" : "")).Order());

    /// <summary>
    /// The names come in the order of this array and not in the order of pressing, so expected
    /// texts must follow it.
    /// </summary>
    private string LitButtons => string.Join(' ', new[] { "hide", "hideOther", "fade", "fadeOther", "multiChoose" }.Where(name => Button(name).Drawn.Selected));

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData("hide fade", "Arm Head_1 Head_2 Leg*~", "fade")]
    [InlineData("hide fade hide", "Arm Head_1 Head_2", "hide")]
    [InlineData("hideOther fadeOther", "Arm~ Head_1~ Head_2~ Leg*", "fadeOther")]
    [InlineData("hideOther fadeOther hideOther", "Leg*", "hideOther")]
    [InlineData("fadeOther hideSel hideSel", "Arm Head_1 Head_2 Leg*", "")]
    [InlineData("fade Arm", "Arm* Head_1 Head_2 Leg~", "")]
    [InlineData("fadeOther Arm", "Arm* Head_1 Head_2 Leg", "")]
    [InlineData("fadeOther beside", "Arm Head_1 Head_2 Leg", "")]
    [InlineData("fadeOther Leg", "Arm~ Head_1~ Head_2~ Leg*", "fadeOther")]
    [InlineData("hideOther Leg hideOther", "Arm Head_1 Head_2 Leg*", "")]
    [InlineData("fadeOther quick Arm", "Head_1~ Head_2~ Leg", "hide")]
    [InlineData("fadeOther quick Arm quick Leg", "Head_1 Head_2 Leg*", "")]
    [InlineData("fadeOther quick beside quick Head_1", "Arm Head_1* Head_2 Leg", "")]
    [InlineData("hide multiChoose Arm hideOther", "Arm* Leg*", "hideOther multiChoose")]
    public void One_command_holds_at_a_time_and_its_button_says_so(string steps, string looks, string lit)
    {
        // Leg is selected before the steps run. In "hide multiChoose Arm hideOther" hiding gives
        // way to multiple choice, Arm joins Leg, and hideOther leaves the two alone with both
        // buttons lit.
        bench.Tap("Leg");
        foreach (var step in steps.Split(' ')) Do(step);
        // A button can go dark while its effect remains: after "fade Arm" the leg is still faded,
        // but the selection has moved to the arm.
        Assert.Equal((looks, lit), (Looks, LitButtons));
    }

    [Theory]
    [InlineData("fadeOther beside")]
    [InlineData("fadeOther quick Arm quick fadeOther")]
    [InlineData("hideOther Leg hideOther")]
    public void A_lesson_shows_the_others_as_taps_and_buttons_left_them(string steps)
    {
        var (recorder, viewer) = (RecordPanelController.Instance, bench.Content.Viewer);
        bench.Tap("Leg");
        recorder.ShowRecordPanel(PublicData.instance!.filePath + "Lessons/");
        recorder.InitRecord();
        var shown = new List<string>();
        // Takes down the look from before the first step and gives the recording some frames with
        // it.
        Watch(30);
        foreach (var step in steps.Split(' '))
        {
            Do(step);
            Watch(1);
        }

        // The recording runs on past the last step before it is stopped, and the file is read only
        // when nothing is left unsaved.
        viewer.Frames(200);
        recorder.StopRecord();
        bench.WaitFor(() => !recorder.HasUnsaved);
        var recorded = string.Join('|', shown);
        // Clears the body, so that the star awaited below comes from the playback and not from the
        // steps above.
        Do("voiceReset");

        recorder.ShowPlayPanel(Directory.GetFiles(recorder.CurrentRecordDir, "*.xml").Single());
        bench.WaitFor(() => Looks.Contains('*'));
        shown.Clear();
        Watch(200);
        // Both lists hold the looks in order without repeats, so playback may differ in timing but
        // not in what is shown or in which order.
        Assert.Equal(recorded, string.Join('|', shown));

        void Watch(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                // A look is noted when it differs from the last one. The empty list gives null, so
                // the first look is noted too.
                if (shown.LastOrDefault() != Looks) shown.Add(Looks);
                viewer.Frames();
            }
        }
    }

    [Fact]
    public void Without_a_selection_no_command_touches_the_body()
    {
        // These commands act relative to a selection. With none, the four parts stay visible and
        // no button lights up.
        foreach (var step in new[] { "hideOther", "fadeOther", "alphaOther", "hideSel" }) Do(step);
        Assert.Equal(("Arm Head_1 Head_2 Leg", ""), (Looks, LitButtons));
    }

    [Fact]
    public void Button_host_and_reset_end_the_same_multi_selection()
    {
        bench.Tap("Leg");
        // The host starts the mode and the toolbar's button ends it, dropping both parts, so the
        // two work on the same selection.
        Do("MultiSelectionOpen");
        bench.Tap("Arm");
        Assert.Equal(("Arm* Head_1 Head_2 Leg*", "multiChoose"), (Looks, LitButtons));
        Do("multiChoose");
        Assert.Equal(("Arm Head_1 Head_2 Leg", ""), (Looks, LitButtons));

        bench.Command("selectModels", "Leg,Arm");
        Do("voiceReset");
        bench.Tap("Leg Arm");
        // In a multiple selection both taps would leave a star. A star on Arm alone shows that the
        // reset ended the one the host had begun.
        Assert.Equal(("Arm* Head_1 Head_2 Leg", ""), (Looks, LitButtons));

        Do("fadeOther");
        // Selecting by name ends the fading as a tap on another part does. Adding Arm then turns
        // the single selection into a multiple one and lights its button.
        bench.Command("SelectLayer", "Leg");
        Assert.Equal(("Arm Head_1 Head_2 Leg*", ""), (Looks, LitButtons));
        Assert.Equal("FoundModel", bench.Command("AddModelToMultiple", "Arm"));
        Assert.Equal(("Arm* Head_1 Head_2 Leg*", "multiChoose"), (Looks, LitButtons));
    }

    [Fact]
    public void No_hand_moves_the_body_until_it_has_come_to_the_part_that_was_selected_last()
    {
        var (viewer, drags) = (bench.Content.Viewer, EventController.Instance.OneFingerDrags);
        foreach (var part in new[] { "Leg", "Arm" })
        {
            bench.Command("SelectLayer", part);
            // Command has already settled the view, yet the body is still under way. The second
            // selection must keep the drags shut until its own movement ends.
            viewer.Frames(5);
            Assert.All(drags, queue => Assert.False(queue.IsHeard));
        }

        bench.WaitFor(() => drags.All(queue => queue.IsHeard));
    }

    [Fact]
    public void A_body_that_is_put_somewhere_no_longer_goes_where_it_was_going()
    {
        var front = FrontView.Current!;
        var (pose, tweens) = (front.Pose, bench.Registry.World.Tweens);
        // The move would take 0.3 s and the timer runs 0.4 s, so a tween that setting the pose had
        // not stopped would have shifted the body by then.
        tweens.Move(front.Body, new(1, 0, -4), 0.3f);
        front.Pose = pose;
        var later = tweens.Call(this, 0.4f, () => { });
        bench.WaitFor(() => later.IsDone);
        Assert.Equal(pose, front.Pose);
    }

    [Fact]
    public void Undo_brings_parts_and_modes_back_and_leaves_the_body_as_the_hand_has_turned_it()
    {
        bench.Tap("Leg");
        Do("multiChoose");
        bench.Tap("Arm");
        Do("hideOther");
        Do("multiChoose");
        var body = FrontView.Current!.Body;
        body.Rotation = System.Numerics.Quaternion.CreateFromYawPitchRoll(1, 0, 0);
        // The pose is read after the turn, because undo must restore selection and mode but not
        // the body's position.
        var turned = FrontView.Current.Pose;
        toolbar.BackLastStep();
        // One undo leads to the state before hideOther: both parts lit, the heads visible,
        // multiple choice on.
        Assert.Equal(("Arm* Head_1 Head_2 Leg*", "multiChoose", turned), (Looks, LitButtons, FrontView.Current.Pose));
    }

    [Fact]
    public void Undo_of_a_quick_hide_leaves_the_figure_with_the_part_that_is_back()
    {
        foreach (var step in new[] { "Leg", "quick", "Arm" }) Do(step);
        toolbar.BackLastStep();
        Assert.Equal("Arm* Head_1 Head_2 Leg", Looks);
        // The little map must follow the undo as well and show the region of the part that is
        // back.
        Assert.Equal(["Arm region"], bench.Content.Viewer.Context.Neighbours.LittleMap.GetLittleMapState());
    }

    [Fact]
    public void The_host_hides_named_parts_and_brings_them_back_and_what_it_shows_alone_has_a_way_out()
    {
        bench.Tap("Arm");
        Do("fade");
        bench.Command("hideModels", "Leg,Head_1");
        Assert.Equal("Arm~ Head_2", Looks);
        // The same list sent again shows the parts once more. The fading of the arm outlasts both
        // commands, though its selection does not.
        bench.Command("hideModels", "Leg,Head_1");
        Assert.Equal("Arm~ Head_1 Head_2 Leg", Looks);

        bench.Command("modelList", "Leg");
        Assert.Equal(("Leg", false), (Looks, toolbar.canvas_main.ActiveSelf));
        // This click goes past Do and Command, so it has to be settled by hand. The way out
        // restores the earlier looks, including the faded arm.
        toolbar.Canvas.Canvas_publicTools.FindDeep("Public-Back")!.Get<PanelButton>()!.Click();
        bench.Settle();
        Assert.Equal(("Arm~ Head_1 Head_2 Leg", true), (Looks, toolbar.canvas_main.ActiveSelf));
    }

    [Fact]
    public void What_stands_alone_has_only_the_way_out_however_the_host_left_the_last_view()
    {
        var wayOut = toolbar.Canvas.Canvas_publicTools;
        bench.Command("modelList", "Leg");
        bench.Command("HomeBack");
        bench.Open("BODY");
        bench.Command("modelList", "Arm");
        // Neither leaving with HomeBack while a part stood alone nor this command may bring the
        // toolbar back; only the host's back does, and it puts the way out away.
        bench.Command("CloseSearchSceneOnModel");
        Assert.Equal(("Arm", false, true), (Looks, toolbar.canvas_main.ActiveSelf, wayOut.ActiveSelf));
        bench.Command("back");
        Assert.Equal((true, false), (toolbar.canvas_main.ActiveSelf, wayOut.ActiveSelf));
    }

    [Fact]
    public void The_dialog_that_saves_the_view_lies_over_the_tools()
    {
        ViewSaving.SaveAllBack(null, null);
        // The reset button is still there but must not be reached, since the dialog lies above it.
        Assert.False(UIManager.Ui.Layers.Reaches(Button("Button-Reset").Drawn));
    }

    private void Do(string step)
    {
        // The order decides what a word means: a toolbar button wins over a part, a part over the
        // quick mode, and what is left goes to the host as a command.
        if (toolbar.canvas_main.FindDeep(step) is not null) Button(step).Click();
        else if (step == "beside" || bench.Registry.allModelData.ContainsKey(step)) bench.Tap(step);
        else if (step == "quick") bench.Registry.isHideChoose ^= true;
        else bench.Command(step);
        bench.Settle();
    }

    /// <summary>
    /// Expects the button to exist. Do looks for the name first, as a missing one would end in a
    /// null reference here.
    /// </summary>
    private PanelButton Button(string name) => toolbar.canvas_main.FindDeep(name)!.Get<PanelButton>()!;
}
