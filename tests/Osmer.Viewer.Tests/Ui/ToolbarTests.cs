/*
 * Drives the toolbar as the host and the user do: Send passes commands in as host messages, while
 * Tap and Click act on the body and on buttons. Results are read back from the looks of the body,
 * the shown buttons and texts, and the messages told to the host. Reading bench.Told also empties
 * it, so a test discards earlier messages before the ones it wants to compare. The fixture starts
 * with a scene in place; tests of the main canvas first call ShowMainCanvas, which removes it.
 */
using Newtonsoft.Json.Linq;
using Osmer.Content;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Info;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class ToolbarTests : IDisposable
{
    private readonly InformationBench bench = new();
    private readonly UIFunction toolbar;

    public ToolbarTests()
    {
        // The toolbar's commands work on the model registry, so it is put into the world before
        // the toolbar is made.
        new Entity(bench.Body.World, "registry").AddComponent<ModelControll>();
        toolbar = UIFunction.Create(bench.Body.World);
    }

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData("hideSel", "hide")]
    [InlineData("alphaSel", "fade")]
    [InlineData("hideOther", "hideOther")]
    [InlineData("alphaOther", "fadeOther")]
    public void In_a_scene_a_command_goes_on_and_off_with_its_button_and_can_be_undone(string command, string button)
    {
        var untouched = bench.Body.Looks;
        // With nothing selected the command has nothing to act on and must leave the looks as they
        // were.
        Send(command);
        Assert.Equal(untouched, bench.Body.Looks);

        bench.Tap("Leg");
        // The looks are taken again after the tap, so that the comparison below covers the command
        // alone and not what selecting did.
        var selected = bench.Body.Looks;
        Send(command);
        var changed = bench.Body.Looks;
        Assert.NotEqual(selected, changed);
        Assert.Contains(button, bench.Selected.Split(' '));

        Send(command);
        Assert.Equal(selected, bench.Body.Looks);
        Assert.DoesNotContain(button, bench.Selected.Split(' '));
        // The undo takes back the last step, which was switching the command off, so the changed
        // looks return and not the untouched ones.
        bench.Body.Do("undo");
        Assert.Equal(changed, bench.Body.Looks);
    }

    [Fact]
    public void Multi_selection_begins_with_nothing_and_ends_with_nothing()
    {
        Send("MultiSelectionOpen");
        Assert.Equal("openSubScene", bench.Told);
        bench.Tap("Leg");
        bench.Tap("Arm");
        // The selection keeps the order of the taps, and the panel lists the Chinese names in that
        // same order.
        Assert.Equal(["Leg", "Arm"], FrontView.Current!.Selection);
        Assert.Contains("股骨|肱骨", bench.Texts);

        bench.Tap("Arm");
        // Drops what the taps have told, so that only the messages of closing are compared: first
        // the empty selection, then the closed sub-scene.
        _ = bench.Told;
        Send("MultiSelectionClose");
        Assert.Equal("""ClickBlank{"value":""} CloseSubScene""", bench.Told);
        Assert.Equal(("", ""), (bench.Body.Selected, bench.Texts));
    }

    [Fact]
    public void Reset_closes_the_panel_too_and_missing_tools_leave_the_body_tappable()
    {
        // Neither command has a tool behind it here. They must not leave the body in a mode where
        // taps are ignored.
        Send("voicePaint");
        Send("voiceAR");
        bench.Tap("Leg");
        Assert.Equal("Leg", bench.Body.Selected);
        Send("hideSel");
        Send("voiceReset");
        // Leg was hidden, so bare names for all five parts mean that the looks are back to the
        // start, and empty texts mean that the panel is closed.
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", ""), (bench.Body.Looks, bench.Texts));
    }

    [Fact]
    public void The_main_canvas_never_lies_over_a_scene_and_follows_the_layout()
    {
        SceneManagement.instance.SetCurrentMainScene("OLD", "KAYA");
        // A scene is still present, so the request to show the canvas must have no effect.
        toolbar.SetMainCanvasActive(true);
        bench.Body.Rest();
        Assert.False(toolbar.canvas_main.ActiveInHierarchy);

        ShowMainCanvas();
        // Changing the orientation puts another object into canvas_main, so the old one is kept
        // here to see that it goes dark. The quick-hide button is disabled before the change and
        // must still be disabled on the new canvas.
        var landscape = toolbar.canvas_main;
        toolbar.SetCursorAndQuickHideUsage(false);
        UIManager.InitScreenOrientation(false);
        bench.Body.Rest();
        Assert.Equal((false, true, false), (landscape.ActiveInHierarchy, toolbar.canvas_main.ActiveInHierarchy, toolbar.Canvas.QuickHideBtn.Interactable));
    }

    [Fact]
    public void The_clear_button_leaves_itself_and_brings_back_just_what_was_there()
    {
        ShowMainCanvas();
        // The whole list is kept, since a button that was hidden before must not appear when the
        // interface comes back.
        var before = ShownButtons();
        bench.Click("Button-Clear");
        Assert.Equal(["Button-ShowUI"], ShownButtons());
        bench.Click("Button-ShowUI");
        Assert.Equal(before, ShownButtons());
        Assert.Equal("hideUI showUI", bench.Told);
    }

    [Fact]
    public void Quick_hide_explains_itself_once()
    {
        ShowMainCanvas();
        bench.Click("Button-QuickHide");
        Assert.NotNull(Module.UserTipPanelController.Instance.TipPic);
        bench.Click("Confire");
        // Three clicks in all give open, close, open, so quick hide ends switched on. The tip
        // needs confirming only after the first.
        bench.Click("Button-QuickHide");
        bench.Click("Button-QuickHide");
        Assert.DoesNotContain("Confire", ShownButtons());
        Assert.True(ModelControll.instance!.isHideChoose);
        Assert.Equal("OpenQuickHide CloseQuickHide OpenQuickHide", bench.Told);
    }

    [Fact]
    public void The_panel_lists_each_selected_part_once_until_it_is_closed()
    {
        ShowMainCanvas();
        var panel = HideFadeController.Instance!;
        bench.Click("multiChoose");
        // The second Leg is a duplicate and adds no row, and Arm is taken out again, which leaves
        // Leg and Rib. The click on Rib below then removes it through its own row, leaving Leg.
        foreach (var (type, name) in new[] { ("add", "Leg"), ("add", "Arm"), ("add", "Leg"), ("add", "Rib"), ("remove", "Arm") })
            panel.addOrRemoveModel(type + "MutiChooseElements", new JObject { ["ModelName"] = name, ["Chinese"] = name });
        bench.Body.Rest();
        bench.Click("Rib");
        Assert.Equal(["Leg"], ShownButtons().Where(name => name is "Leg" or "Arm" or "Rib"));

        panel.Close();
        Assert.False(panel.isMultiContaintElement("Leg") || ModelControll.instance!.is_multi_Mode);
        Assert.EndsWith("CloseSubScene", bench.Told);
    }

    [Fact]
    public void Brush_mode_hides_the_given_panels_once_and_else_what_the_type_says()
    {
        ShowMainCanvas("ALL_BONE_Form");
        var own = new Entity(bench.Body.World);
        // Panels handed over are hidden in place of the main canvas. The list is used for one
        // round only: after leaving, entering again without a list hides the canvas and leaves the
        // own panel visible.
        toolbar.EnterOrExitBrushMode(true, [own]);
        Assert.Equal((false, true), (own.ActiveSelf, toolbar.canvas_main.ActiveSelf));
        toolbar.EnterOrExitprintingModel(false);
        toolbar.EnterOrExitprintingModel(true);
        Assert.Equal((true, false), (own.ActiveSelf, toolbar.canvas_main.ActiveSelf));
        Assert.Equal("openBrush closeBrush openBrush", bench.Told);
    }

    [Fact]
    public void Taps_come_back_a_moment_after_the_last_loading_has_ended()
    {
        // An end without a beginning comes first on purpose: the delay it may start must not give
        // taps back during the loading that follows.
        toolbar.SetLoading(false);
        toolbar.SetLoading(true);
        bench.Body.Rest();
        bench.Body.Rest();
        toolbar.SetLoading(false);
        // This tap comes too early and is swallowed. Nothing but this tap lies between the end of
        // loading and the next one, which is accepted.
        bench.Tap("Leg");
        Assert.Equal("", bench.Body.Selected);
        bench.Tap("Leg");
        Assert.Equal("Leg", bench.Body.Selected);
    }

    [Fact]
    public void Only_what_a_touch_caused_is_spoken_and_only_once()
    {
        ShowMainCanvas();
        // The language files are packed into the place the program reads them from, so this must
        // come before SetLanguage.
        LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("cn");
        var voice = new Entity(bench.Body.World).AddComponent<TalkBackVoice>();
        voice.SetVoiceState(true);
        bench.Click("Button-Tools");
        // Called from code without a touch, so it must stay silent.
        toolbar.ChangeTools();
        MultiLanguageSystem.Instance.SetLanguage("en");
        bench.Click("Button-model");
        // The same event twice in a row is spoken once. The text after it has its brackets removed
        // but keeps the spaces within.
        voice.OnVoiceSendHandle("ClickModelLibBack", null, "", true);
        voice.OnVoiceSendHandle("ClickModelLibBack", null, "", true);
        voice.OnVoiceSendHandle("acuText", null, "【合谷】  手背", true);

        // The host gets the spoken text hex-coded, so it is decoded before the comparison.
        var spoken = bench.Body.Host.Messages.Where(message => (string?)message["name"] == "talkBackVoice").Select(message => HexText.Decode((string)message["data"]!["value"]!));
        Assert.Equal(["打开工具栏", "Models opened", "Window closed", "合谷  手背"], spoken);
    }

    private static void Send(string command) => VexaMessageManager.Instance!.onRNMessage(TestHost.Frame(command, ""));

    private void ShowMainCanvas(string type = "KAYA")
    {
        // The canvas doesn't show while a scene is present, so scenes go first; then the type is
        // set, and the messages caused by all this are thrown away.
        SceneManagement.instance.RemoveAllScene();
        SceneManagement.instance.SetCurrentMainScene("OLD", type);
        bench.Body.Rest();
        _ = bench.Told;
    }

    /// <summary>
    /// Gives the names in tree order over all panels, so two lists can be compared directly.
    /// </summary>
    private List<string> ShownButtons() =>
        [.. UiSystem.Of(bench.Body.World).Panels.Root.Descendants().OfType<UiButton>().Where(button => button.IsShown).Select(button => button.Name)];
}
