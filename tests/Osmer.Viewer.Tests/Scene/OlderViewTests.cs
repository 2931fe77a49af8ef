/*
 * Drives older views through an OlderViewBench and compares what the viewer shows, selects and
 * tells the host. A test opens a noun such as TRAP or BODY, acts on it by taps, commands or direct
 * calls, and then reads the outcome. Opening and tapping return the names of the messages told to
 * the host, joined by spaces. Shown lists the visible parts by name, and a star follows a part
 * that stands selected. Much of the state is reached through statics such as PublicData.instance
 * and FrontView.Current, so the bench has to exist before they are read.
 */
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Scene;

public sealed class OlderViewTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test and each row of a theory, so neither
    /// parts nor noted steps carry over between them.
    /// </summary>
    private readonly OlderViewBench bench = new();
    private readonly List<string> steps = [];

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_type_without_a_module_opens_plain_with_its_late_parts_and_goes_home()
    {
        Assert.Equal("title", bench.Open("TRAP"));
        Assert.Equal("Arm Nerve", bench.Shown);
        Assert.Equal("exit", bench.Command("back"));
        Assert.Equal("title", bench.Open("FLOOR"));
        // The same command that was answered with exit over TRAP is answered here as leaving a sub
        // view, so the answer depends on the view that is open.
        Assert.Equal("backSubSceneComplete", bench.Command("back"));

        // The tap goes before HomeBack so that the empty list of selects says something about
        // going home.
        bench.Tap("Leg");
        bench.Command("HomeBack");
        Assert.Equal("", bench.Shown);
        Assert.Empty(bench.Registry.getSelects());
        Assert.Equal("exit", bench.Command("back"));
    }

    [Fact]
    public void A_module_is_entered_and_left_once_and_may_tell_the_title_itself()
    {
        // The module is kept under KAYA, and both TRAP and NERVE enter it, while BODY does not.
        // Because TellsTitle is set, the host hears no title when TRAP opens.
        OlderViews.Current.Add("KAYA", new() { Enter = row => steps.Add("enter " + row.nounNo), Exit = next => steps.Add("exit " + next), TellsTitle = true });
        Assert.Equal("", bench.Open("TRAP"));
        // This noun adds no step: the module is neither left nor entered again, and the exit comes
        // only with BODY.
        bench.Open("nowhere");
        bench.Open("BODY");
        bench.Open("NERVE");
        bench.Command("HomeBack");
        // The second HomeBack finds no module to leave. Exit was handed PLAIN on the way to BODY
        // and KAYA on the way home.
        bench.Command("HomeBack");
        Assert.Equal(["enter TRAP", "exit PLAIN", "enter NERVE", "exit KAYA"], steps);
    }

    [Theory]
    [InlineData("SCENE", "Arm Nerve*")]
    [InlineData("BODY", "Arm Nerve*")]
    public void A_view_that_is_set_aside_comes_back_whatever_was_opened_meanwhile(string opened, string shown)
    {
        bench.Open("TRAP");
        bench.Tap("Nerve");
        // Creating the object already takes the view out of sight: after a few frames nothing is
        // shown.
        var left = new ViewAside();
        bench.Settle();
        Assert.Equal("", bench.Shown);
        // The two rows interrupt in different ways: BODY changes the view by a host command, while
        // SCENE puts another scene in place of the current one. The return must bring back the
        // noun, its parts and the selected Nerve in both.
        if (opened == "BODY") bench.Command("changeSubmodel", opened);
        else bench.Hear(() => bench.Scenes.AddScene(new SceneFixture.TestScene(opened), AddScentType.ReplaceCurrent));
        Assert.True(left.Return());
        bench.Settle();
        Assert.Equal(("TRAP", shown), (PublicData.instance!.vevaNoun!.nounNo, bench.Shown));
    }

    [Fact]
    public void A_view_that_is_set_aside_does_not_come_after_what_takes_its_place()
    {
        bench.Open("TRAP");
        var left = new ViewAside();
        bench.Open("BODY");
        // MakeWay yields to what opens next, so NERVE stays in front after settling instead of
        // giving way to TRAP.
        left.MakeWay();
        bench.Open("NERVE");
        bench.Settle();
        Assert.Equal("Nerve", bench.Shown);

        // Having made way does not use the object up: after Wait, Return succeeds and TRAP is the
        // current noun again.
        left.Wait();
        Assert.True(left.Return());
        bench.Settle();
        Assert.Equal("TRAP", PublicData.instance!.vevaNoun!.nounNo);
    }

    [Fact]
    public void A_module_that_fails_does_not_keep_the_host_waiting()
    {
        // TellsTitle leaves the title to the module, but this one throws before it could tell
        // anything. The title must then come all the same, or the host would wait for it forever.
        OlderViews.Current.Add("KAYA", new() { Enter = _ => throw new InvalidOperationException(), TellsTitle = true });
        Assert.Equal("title", bench.Open("TRAP"));
    }

    [Fact]
    public void A_load_that_ends_late_starts_neither_the_next_view_nor_one_that_was_left()
    {
        // Both changes are asked for before the first load ends. NERVE overtakes BODY, so one
        // title is told and only the second callback runs.
        Assert.Equal("title", bench.Hear(() =>
        {
            bench.Scenes.ChangeView("BODY", afterLoaded: () => steps.Add("first"));
            // Noting what is shown, not a fixed word, proves that the parts of NERVE are in place
            // by the time the callback runs.
            bench.Scenes.ChangeView("NERVE", afterLoaded: () => steps.Add(bench.Shown));
        }));
        Assert.Equal(["Nerve"], steps);

        // No frames are run between the change and HomeBack, so the load is still open when the
        // view is left, and it must not bring BODY up afterwards.
        bench.Scenes.ChangeView("BODY");
        Assert.Equal("", bench.Command("HomeBack"));
        Assert.Equal("", bench.Shown);
    }

    [Fact]
    public void Changing_round_leaves_no_sets_behind()
    {
        // The second round opens each noun once more, so a set that was left behind or cloned
        // twice would show up beside the last one.
        foreach (var number in new[] { "TRAP", "BODY", "NERVE", "TRAP", "BODY", "NERVE" }) bench.Open(number);
        Assert.Equal(["nerves(Clone)"], bench.Loader.modelParent.Children.Select(set => set.Name));
    }

    /// <summary>
    /// A dash taps beside the body. In single selection that clears what was selected; in multi
    /// selection it is told to the host but the selection stays. So Arm, Leg, dash, Arm adds two
    /// parts, keeps both over the blank tap, then releases Arm and ends with Leg.
    /// </summary>
    [Theory]
    [InlineData(false, "Arm Leg Leg", "model model model", "Leg", "Arm Head_1 Head_2 Leg*")]
    [InlineData(false, "Head_1 -", "model ClickBlank", "", "Arm Head_1 Head_2 Leg")]
    [InlineData(true, "Arm Leg - Arm", "add add ClickBlank remove", "Leg", "Arm Head_1 Head_2 Leg*")]
    [InlineData(true, "Head_1 Head_2 Head_1", "add add remove", "Head_1 Head_2", "Arm Head_1 Head_2* Leg")]
    [InlineData(true, "Head_1 Head_1", "add remove", "", "Arm Head_1 Head_2 Leg")]
    public void Taps_select_parts_with_their_groups(bool isMulti, string taps, string told, string selected, string shown)
    {
        bench.Open("BODY");
        bench.Registry.SetMultiSelection(isMulti);
        // The common ending is cut off to keep the rows short: addMutiChooseElements becomes add.
        Assert.Equal(told, bench.Tap(taps).Replace("MutiChooseElements", ""));
        Assert.Equal(selected, string.Join(' ', bench.Registry.selection_list));
        // Head_1 and Head_2 belong to one group, so the two selected parts still count as one
        // structure.
        Assert.Equal(selected.Length == 0 ? 0 : 1, bench.Registry.CountSelectedStructures());
        Assert.Equal(shown, bench.Shown);
    }

    [Fact]
    public void The_host_gets_seven_keys_of_a_part()
    {
        bench.Open("BODY");
        bench.Tap("Arm");
        // The text is compared as a whole, so the order of the keys counts as well as their
        // values. The Chinese name is not sent as it stands but in the form that ToSixteen gives
        // it.
        Assert.Equal(
            $$"""{"littleMap":"","model_Id":"Arm","ModelName":"Arm","English":"Humerus","IsCut":false,"Note":"","Chinese":"{{Osmer_DirFiles.ToSixteen("肱骨")}}"}""",
            Json.Write(bench.Host.Messages[0]["data"]!));
    }

    [Fact]
    public void A_tap_dissolves_what_was_selected_together()
    {
        bench.Open("BODY");
        var registry = bench.Registry;
        // The name that is not in the body is passed over: the group is told to the host as
        // Arm,Leg.
        registry.mulModelList.Add(registry.AddModelToMultiple(["Arm", "Leg", "unknown"]));
        registry.SetMultiSelection(true);
        // The tap on Leg first removes the group as a whole and then adds Leg alone, which is why
        // two messages come and the list of groups ends with one entry of one part.
        Assert.Equal("removeMutiChooseElements addMutiChooseElements", bench.Tap("Leg"));
        Assert.Equal("Arm,Leg", (string?)bench.Host.Messages[0]["data"]!["ModelName"]);
        Assert.Equal(["Leg"], registry.selection_list);
        Assert.Single(Assert.Single(registry.mulModelList));
    }

    [Fact]
    public void A_tap_after_hiding_begins_a_new_selection_and_list()
    {
        // Only the effect of creating the system matters here. It comes before the toolbar and
        // before the panel instance is read.
        _ = new Osmer.Ui.UiSystem(bench.Registry.World, UiFolder.Find());
        bench.Open("BODY");
        var toolbar = UIFunction.Create(bench.Registry.World);
        UIManager.InitScreenOrientation(true);
        toolbar.SetMainCanvasActive(true);
        var panel = HideFadeController.Instance!;
        panel.OpenOrCloseMultiChoose(true);
        bench.Tap("Arm Leg");
        Assert.Equal("Arm Leg", Listed());
        toolbar.hide();
        bench.Tap("Head_1");
        Assert.Equal("Head_1", Listed());

        // Asks the panel, not the registry, so it shows that hiding also empties the panel's list:
        // otherwise Arm and Leg would stand beside Head_1.
        string Listed() => string.Join(' ', bench.Registry.allModelData.Keys.Where(panel.isMultiContaintElement).Order());
    }

    /// <summary>
    /// With Arm selected, fading the others leaves Arm solid and dims the rest; tapping Leg then
    /// hides just Leg, and both heads stay faded. With the others hidden, Arm alone is in sight,
    /// and tapping it leaves nothing.
    /// </summary>
    [Theory]
    [InlineData(OsmerSelectType.TransparentOthers, "Leg", "Arm Head_1 Head_2", "Head_1 Head_2")]
    [InlineData(OsmerSelectType.HideOthers, "Arm", "", "")]
    public void Quick_hide_leaves_the_others_as_they_are(OsmerSelectType command, string tapped, string shown, string faded)
    {
        _ = new Osmer.Ui.UiSystem(bench.Registry.World, UiFolder.Find());
        bench.Open("BODY");
        UIFunction.Create(bench.Registry.World);
        bench.Tap("Arm");
        FrontView.Current!.Toggle(command);
        bench.Registry.isHideChoose = true;
        bench.Tap(tapped);
        Assert.Equal(shown, bench.Shown);
        // Translucent parts count only while they are active, so Leg does not appear here once it
        // is hidden.
        Assert.Equal(faded, string.Join(' ', bench.Registry.allModelData.Values.Where(part => part is { isActive: true, isTranslucent: true }).Select(part => part.Entity.Name).Order()));
    }

    [Fact]
    public void Recorded_taps_add_to_a_multi_selection_and_release_from_it()
    {
        bench.Open("BODY");
        bench.Registry.SetMultiSelection(true);
        // These clicks come by name through the controller and not through the bench, yet Arm's
        // second click must release it just as a tap would.
        foreach (var name in new[] { "Arm", "Leg", "Arm" }) ModelClickController.instance!.SingleClickByName(name);
        Assert.Equal(["Leg"], bench.Registry.selection_list);
    }

    /// <summary>
    /// The two plain searches are of one kind, so the one for Nerve replaces the one for Head_1,
    /// whose callback never runs. The Iso search is of another kind and is answered too, here even
    /// before Nerve.
    /// </summary>
    [Fact]
    public void Of_two_requests_of_a_kind_the_newer_is_answered_when_its_own_parts_are_there()
    {
        bench.Open("FLOOR");
        string[] allowed = ["GG", "heads", "nerves"];
        // Looks the part up at the moment of the answer, so True proves that the part was loaded
        // before the callback ran.
        void Note(string names) => steps.Add($"{names} {bench.Registry.allModelData.ContainsKey(names)}");
        bench.Registry.SearchAddBlueformsShowModels("Head_1", allowed, Note);
        bench.Registry.SearchAddBlueformsShowModels("Nerve", allowed, Note);
        bench.Registry.ModelSearchIsoAddBlueformsShowModels("Arm", allowed, Note);
        bench.Settle();
        Assert.Equal(["Arm True", "Nerve True"], steps);
    }

    [Fact]
    public void After_undo_the_others_can_be_hidden_or_shown_at_once()
    {
        bench.Open("BODY");
        var record = bench.Content.Viewer.Root.AddComponent<RecordManager>();
        bench.Content.Viewer.Context.Neighbours.Snapshots = ShotManager.instance;
        void HideOthers()
        {
            // The record is saved before the toggle, so Back returns to the state in which the
            // others were not yet switched.
            record.SaveRecord();
            FrontView.Current!.Toggle(OsmerSelectType.HideOthers);
        }

        bench.Tap("Arm");
        HideOthers();
        record.Back();
        // Undo must also set back what the toggle remembers. Otherwise this press would count as
        // the second one and show the others instead of hiding them.
        HideOthers();
        Assert.Equal("Arm*", bench.Shown);

        HideOthers();
        record.Back();
        HideOthers();
        Assert.Equal("Arm* Head_1 Head_2 Leg", bench.Shown);
    }

    [Fact]
    public void The_others_of_the_next_part_fade_at_the_first_press()
    {
        bench.Open("BODY");
        foreach (var name in new[] { "Arm", "Leg" })
        {
            bench.Tap(name);
            // The reset lets the next press start afresh: FadeOthers then fades Arm for Leg
            // instead of ending the fade made for Arm.
            bench.Registry.ResetHideOther();
            bench.Registry.FadeOthers();
        }

        Assert.Equal((true, false), (bench.Registry.allModelData["Arm"].isTranslucent, bench.Registry.allModelData["Leg"].isTranslucent));
    }

    [Fact]
    public void Whoever_has_faded_the_others_and_ends_selecting_has_a_solid_body_again()
    {
        bench.Open("BODY");
        var view = FrontView.Current!;
        view.SetMultiSelecting(true);
        bench.Tap("Arm Leg");
        view.Toggle(OsmerSelectType.TransparentOthers);
        // Makes sure that something was faded at all, or the last check would pass without proving
        // anything.
        Assert.True(bench.Registry.allModelData["Head_1"].isTranslucent);
        view.SetMultiSelecting(false);
        Assert.DoesNotContain(bench.Registry.allModelData.Values, part => part.isTranslucent);
    }

    [Fact]
    public void A_cut_copy_stands_in_until_the_view_changes()
    {
        bench.Open("BODY");
        var whole = bench.Registry.allModelData["Arm"];
        var holder = new Entity(whole.World, "holder");
        // The copy bears the name Arm(Clone) but takes the place of the whole part under the key
        // Arm.
        PublicData.instance!.CutedModelsList.Add(new() { father = holder, model = new Entity(whole.World, "Arm(Clone)", holder), ModelName = "cut" });
        bench.Registry.initCutModelData();
        Assert.True(bench.Registry.allModelData["Arm"].isCut);

        bench.Open("BODY");
        // Opening the view again must give back the very same part, not an equal one, and destroy
        // the holder with the copy in it.
        Assert.Same(whole, bench.Registry.allModelData["Arm"]);
        Assert.Equal(("Arm", true), (whole.Entity.Name, holder.IsDestroyed));
    }

    [Fact]
    public void An_author_writes_the_camera_into_the_row_of_the_view()
    {
        bench.Open("BODY");
        var camera = CameraParamsOpera.instance!;
        bench.Tap("Leg");
        camera.SetRotateOnShiTu();
        Assert.Equal(new(0, 0, -4.5f), bench.Registry.allModelData["Leg"].Transform.Position);
        // Bones have shifts of their own, so the body stays about the leg.
        camera.SetRotateOnBZJG("Arm");
        Assert.Equal(new(0, 0, -4.5f), bench.Registry.allModelData["Leg"].Transform.Position);

        // shituNO picks the row that is written, and the values written are those of the camera at
        // that moment.
        camera.Tables.shituNO = "BODY";
        camera.Tables.UpdateShiTucameraParams();
        Assert.Equal(camera.GetCamera(), bench.Scenes.GetNounDBData("BODY")!.camera_params);
    }

    [Fact]
    public void A_set_of_its_own_toggles_parts_and_puts_them_back()
    {
        bench.Open("BODY");
        var set = bench.Content.Viewer.Root.AddComponent<SceneModels>();
        set.InitModel(bench.Registry.Get_init_models());
        // The second choice replaces the first, so ISO leaves only Leg in sight. Calling ISO once
        // more brings the others back.
        foreach (var name in new[] { "Arm", "Leg" }) set.ChooseModelByName(name);
        set.ISO();
        Assert.Equal("Leg*", bench.Shown);

        set.ISO();
        // The text holds the part's name, a dollar sign and the position to move it to. The reset
        // afterwards returns Leg to the place that getPos gives and drops the selection.
        set.SplitModel("Leg$(1,2,3)");
        Assert.Equal(new(1, 2, 3), set.GetSelectModel()!.Transform.Position);
        set.ResetAllModels(true);
        Assert.Equal("Arm Head_1 Head_2 Leg", bench.Shown);
        Assert.Equal(set.getPos("Leg"), set.GetModel("Leg")!.Transform.Position);
    }
}
