/*
 * Tests the older message panel behind ModelMessageController, along with a paged menu and a
 * folding list of labels. The constructor writes the contents, builds the user interface, plugs in
 * the features and sets filter and orientation before it opens the body. The tests tap parts
 * through OlderViewBench, click buttons by their titles and compare the visible texts. The
 * controller and UIManager are reached through static members, so the constructor sets their state
 * afresh for each test.
 */
using Osmer.Features;
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Info;

public sealed class MessagePanelTests : IDisposable
{
    /// <summary>
    /// What a tap on 'Leg' shows: two names, four tabs and the text of the first tab. The tab 功能 is
    /// absent because the constructor removes "GN".
    /// </summary>
    private const string Femur = "股骨|Femur|简介|骨性标志|起止点|位置|thigh";

    private readonly OlderViewBench bench = new();
    private readonly UiSystem ui;

    public MessagePanelTests()
    {
        var (viewer, path) = (bench.Content.Viewer, bench.Content.ChinesePath);
        TabContent.Create(path);
        TabContent.Relate(path, "Leg", "1, '', 'in the thigh', '', 401, 'text'", "2, 'Walking', 'http://v/1', '', 203, 'GN'");
        // The description holds a line break and a backslash, two characters that JSON has to
        // escape on the way to the host. The row in veva_rgb gives the tab 起止点.
        SampleContent.Run(path, """
            update veva_submodel set sm_description = 'thigh' where sm_name = 'Leg';
            insert into veva_bzjg (id, sm_name, sm_ch_name, description, camera_params, type) values (1, 'Leg', '大转子', 'a' || char(10) || 'b\', '{}', 'BZ');
            insert into veva_rgb (mod_name) values ('Leg');
            """);
        ui = new UiSystem(viewer.World, UiFolder.Find());
        FeatureList.PlugIn(viewer.Context.Neighbours);
        viewer.Context.Neighbours.Ui.Initialize();
        Controller.SetRemoveMenus(["GN"]);
        UIManager.InitScreenOrientation(true);
        // Comes last, so that contents, features and filters are in place when the scene opens.
        bench.Open("BODY");
    }

    private static ModelMessageController Controller => ModelMessageController.Instance;

    /// <summary>What a person can read on the panel.</summary>
    private string Texts
    {
        get
        {
            // Lets pending changes take effect, so a test can read directly after a call to the
            // controller.
            bench.Settle();
            // Restricted to panels whose entity is named ModelMessagePanel, which keeps the texts
            // of other panels out.
            return string.Join('|', ui.Panels.Root.Children.OfType<UiComponent>().Where(panel => ui.Panels.EntityOf(panel)!.Name.StartsWith("ModelMessagePanel"))
                .SelectMany(panel => panel.Descendants()).OfType<UiText>().Where(text => text.IsShown && text.Text.Length > 0).Select(text => text.Text));
        }
    }

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Each_tab_shows_its_own_text_and_a_tap_beside_the_body_ends_the_panel()
    {
        bench.Tap("Leg");
        Assert.Equal(Femur, Texts);
        Click("位置");
        Assert.EndsWith("|in the thigh", Texts);

        Controller.HidePanelWithData();
        Assert.Equal("", Texts);
        Controller.RevertPanelWithData();
        // After hiding and reverting, the panel is back at its first tab, although 位置 was open
        // before.
        Assert.Equal(Femur, Texts);

        // In the other orientation the removal of "GN" has no effect, and 功能 appears among the
        // tabs.
        UIManager.InitScreenOrientation(false);
        Assert.Equal("股骨|Femur|简介|骨性标志|起止点|位置|功能|thigh", Texts);
        bench.Tap("-");
        Assert.Equal("", Texts);
    }

    [Fact]
    public void A_video_plays_through_the_host()
    {
        // With this filter the video can be clicked straight after the tap, with no tab opened
        // first, although the constructor has removed "GN".
        Controller.SetMenuFilter(["GN"]);
        bench.Tap("Leg");
        Assert.Equal("videoUrl", bench.Hear(() => Click("Walking")));
    }

    [Fact]
    public void A_landmark_folds_the_panel_and_the_back_button_brings_all_back()
    {
        var record = "";
        // Registered before the landmark is opened, since the message is sent while that happens.
        HostCommands.Current.Register(ReactMessage.SceneReactMessage.chooseGXBZ, data => record = data);
        OpenLandmark();
        Assert.Equal("a\nb\\", (string?)Json.Parse(record)["veva_bzjg"]!["description"]);
        // Neither a tap on another part nor one beside the body ends the folded panel: the text
        // and the button back remain.
        bench.Tap("Arm -");
        Assert.Equal("a\nb\\|返回", Texts);

        Click("返回");
        // The panel returns with the landmark tab still open, so its last text is the landmark and
        // not the introduction.
        Assert.Equal("股骨|Femur|简介|骨性标志|起止点|位置|大转子", Texts);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Hidden_while_folded_it_is_whole_next_time(bool goesHome)
    {
        OpenLandmark();
        // Covers both ways out of the folded state: through the home command, or straight into
        // another scene.
        if (goesHome) bench.Command("HomeBack");
        bench.Open("FLOOR");
        Assert.Equal("", Texts);
        bench.Tap("Leg");
        Assert.Equal(Femur, Texts);
    }

    [Fact]
    public void The_paged_list_goes_round_and_releases_what_was_chosen_before()
    {
        var root = bench.Content.Viewer.Root;
        var template = ui.Panels.Create(new UiButton(), "item", root);
        var list = root.AddComponent(new MenuItemUIManager
        {
            parentTransParent = Box(),
            parentTrans = Box(),
            ChangeViewParentTrans = Box(),
            uiBlueform = template,
            menuWidth = 100,
            isSingle = true,
        });
        List<string> told = [];
        list.SetViewMode(25);
        foreach (var title in Enumerable.Range(0, 25).Select(number => $"{number}")) list.CreateOneMenuWithData(title, isOn => told.Add($"{title} {isOn}"));
        // A page moves on by nine items of width 100, so the offsets are -900 and -1800. From 18
        // there is no further full step within 25 items, and the list starts again at 0.
        foreach (var first in new[] { 9, 18, 0 })
        {
            list.NextPage();
            Assert.Equal(-100 * first, PanelRect.Of(list.parentTrans).AnchoredPosition.X);
        }

        list.MenuItemList[1].menuBtn.Click();
        list.SelectMenuWithTitle("20", isExcuteAction: true);
        // With isSingle set, the item chosen before is told of its release before the new one is
        // told of its choice.
        Assert.Equal(["1 True", "1 False", "20 True"], told);
        Assert.Equal("20", Assert.Single(list.MenuItemList, item => item.isChoosed).content);

        Entity Box() => ui.Panels.Create(new UiComponent(), "box", root);
    }

    [Fact]
    public void The_list_of_labels_tells_each_click_once_and_when_it_folds()
    {
        var rows = new UiList { Name = "List", ItemTemplate = new UiButton { Size = new(100, 20) }, Size = new(100, 100) };
        rows.MakeScrollable(false, true);
        var view = new LabelListView();
        view.AddController(new UiController("PopupControl", ["0", "1"]));
        view.AddChild(new UiText { Name = "title" });
        view.AddChild(rows);
        ui.Pages.AddChild(view);
        // Called after controller, title and list have been added.
        view.ConstructFromResource();
        List<string> told = [];
        view.onClickTriggerItem += index => told.Add($"{index}");
        view.ListUpDownAciton = isFolded => told.Add($"{isFolded}");

        // Shown twice on purpose: handlers added a second time would make the click below be told
        // twice.
        for (var i = 0; i < 2; i++) view.ShowCfdList("points", ["a", "b"], -1, isExpandList: true);
        bench.Settle();
        rows.GetChild<UiButton>("b")!.Click();
        view.SetListUpDown(false);
        // Opening unfolded tells False once, the click on "b" tells its index 1, and folding tells
        // True.
        Assert.Equal(["False", "1", "True"], told);
    }

    private void OpenLandmark()
    {
        // The order matters: the landmark button is there once its tab is open, and clicking it
        // folds the panel.
        bench.Tap("Leg");
        Click("骨性标志");
        Click("大转子");
    }

    private void Click(string title)
    {
        // Searches all panels, and Single throws if the title is missing or shown twice. The
        // button is clicked directly, without the mouse.
        ui.Panels.Root.Descendants().OfType<UiButton>().Single(button => button.IsShown && button.Title == title).Click();
        bench.Settle();
    }
}
