/*
 * Checks how scenes and the interface work together: display areas, panels made while a scene
 * starts, the bars of a portrait screen, listeners and themes. Open writes simple pages, adds a
 * scene and attaches a Menu, the function through which tests make agents or ask for panels. Each
 * test builds its own fixture, because size and orientation are fixed when it is made. Tests of
 * panels wait for FunctionState.UIInstance, act while the panels are still missing, and then run
 * frames until they are there.
 */
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class SceneInterfaceTests
{
    /// <summary>
    /// A covered panel stays active, so hiding the one above brings it back. If it is itself hidden
    /// while covered, it does not return. List is made but not shown, and so does not turn up
    /// either.
    /// </summary>
    [Fact]
    public void In_an_area_the_last_one_is_on_show_and_hiding_it_brings_the_one_below_back()
    {
        using var bench = new InterfaceFixture();
        var (scene, menu) = Open(bench);
        menu.Make("List", UIDisplayArea.Right);
        var first = menu.Make("First", UIDisplayArea.Right);
        var second = menu.Make("Second", UIDisplayArea.Right);
        var alone = menu.Make("Alone", UIDisplayArea.Null);
        alone.Show();
        first.Show();
        second.Show();
        Assert.Equal("Second|Alone", bench.Texts);
        Assert.True(first.Active);
        second.Hide();
        Assert.Equal("First|Alone", bench.Texts);

        second.Show();
        first.Hide();
        second.Hide();
        Assert.Equal("Alone", bench.Texts);

        first.Show();
        scene.UiManager.Close();
        // Closing twice and opening once must bring the panels back: the calls are not counted.
        scene.UiManager.Close();
        Assert.Equal("", bench.Texts);
        scene.UiManager.Open();
        Assert.Equal("First|Alone", bench.Texts);

        scene.UiManager.HideAllPanel("Alone");
        Assert.Equal("Alone", bench.Texts);
        scene.UiManager.ShowAllPanel("Alone");
        Assert.Equal("First|Alone", bench.Texts);

        // One that appears on the cleared screen takes taps, and stays.
        scene.UiManager.HideAllPanel("");
        second.Show();
        Assert.True(second.TargetPanel.Touchable);
        scene.UiManager.ShowAllPanel("");
        Assert.Equal("Second|Alone", bench.Texts);
    }

    /// <summary>
    /// Broken cannot be built and Cancelled is disposed before its turn. Both must count as
    /// settled, or the function would stay in UIInstance and the scene would not reach Run.
    /// </summary>
    [Fact]
    public void A_function_waits_for_all_its_panels_and_no_panel_can_hold_the_scene_back()
    {
        using var bench = new InterfaceFixture();
        bench.WritePanels<ModuleTests.Notes>("NotesH", "NotesV");
        bench.Write("panels/Broken", "<box><nothing/></box>");
        var scene = bench.Scenes.Add("A", AddScentType.Overlay);
        var menu = new Menu(scene) { Panels = ["NotesH", "Broken", "NotesV", "Cancelled"] };
        bench.Scenes.WaitFor(() => menu.State >= FunctionState.UIInstance);
        menu.Proxies[^1].Dispose();
        Assert.Equal(FunctionState.UIInstance, menu.State);
        bench.Viewer.Frames(12);
        Assert.Equal((FunctionState.Run, OsmerSceneState.Run), (menu.State, scene.State));
        Assert.Equal("NotesH|NotesV", bench.Texts);

        // The next scene leaves these panels alone.
        bench.Scenes.Add("B", AddScentType.Overlay);
        bench.Scenes.Settle();
        Assert.Equal("", bench.Texts);
        bench.Scenes.Scenes.RemoveSceneInBackGround(bench.Scenes.Scenes.FindScene("B")!);
        Assert.Equal("NotesH|NotesV", bench.Texts);
    }

    /// <summary>
    /// Covers the scene before its panels are made and hides one of the two, so "awake" may appear
    /// only once after the scene opens again.
    /// </summary>
    [Fact]
    public void Panels_that_come_while_their_scene_is_covered_are_there_when_it_returns()
    {
        using var bench = new InterfaceFixture();
        bench.WritePanels<Waking>("WakingH", "WakingV");
        var scene = bench.Scenes.Add("A", AddScentType.Overlay);
        var menu = new Menu(scene) { Panels = ["WakingH", "WakingV"] };
        bench.Scenes.WaitFor(() => menu.State >= FunctionState.UIInstance);
        scene.UiManager.Close();
        menu.Proxies[1].Hide(isEvent: true, isOpenPanel: false);
        bench.Viewer.Frames(6);
        Assert.Equal("", bench.Texts);
        scene.UiManager.Open();
        Assert.Equal("awake", bench.Texts);
    }

    /// <summary>
    /// Landscape ignores the heights. In portrait the two values are judged apart: NaN or 5000 for
    /// the top falls back to 30, while -1 or a missing value for the bottom becomes 0.
    /// </summary>
    [Theory]
    [InlineData(true, "60,40", 1024, 768, 0, 0)]
    [InlineData(false, "60,40", 1080, 1920, 60, 40)]
    [InlineData(false, "30", 1080, 2400, 36, 0)]
    [InlineData(false, "NaN,40", 1080, 1920, 30, 40)]
    [InlineData(false, "5000,-1", 1080, 1920, 30, 0)]
    [InlineData(false, "", 1080, 1920, 30, 0)]
    public void In_portrait_pages_and_panels_keep_clear_of_the_bars_at_once_and_their_grounds_go_on(bool isLandscape, string heights, int width, int height, float top, float bottom)
    {
        using var bench = new InterfaceFixture(isLandscape, width, height);
        var (_, menu) = Open(bench);
        var page = menu.Make("Levels", UIDisplayArea.Null).TargetPanel;
        page.Fill = UiColour.Own(Colour.White);
        page.Visible = page.Touchable = page.Enabled = true;
        _ = bench.Scenes.Command("StatusBarHeight", heights);
        // Compared without a frame in between, as the page has to move within the command itself.
        Assert.Equal(top, page.ToRoot(default).Y);
        Assert.Equal(bench.Ui.Size.Y - bottom, page.ToRoot(page.Size).Y);
        // The mouse's y counts from the bottom, so this point lies in the strip below the page,
        // where the page's ground still has to be hit.
        bench.Viewer.World.Input.MouseMove(new(5, 2));
        // A new scene takes no touches for a second.
        bench.Viewer.Frames(70);
        Assert.Equal(page, bench.Ui.Pointers.ObjectUnder());
    }

    /// <summary>
    /// A second listener replaces the first even when it is for another event: after onDragStart is
    /// added, a click is no longer heard.
    /// </summary>
    [Fact]
    public void An_object_has_one_listener_and_packages_go_with_their_last_scene()
    {
        using var bench = new InterfaceFixture();
        var (scene, menu) = Open(bench);
        var list = menu.Make("List", UIDisplayArea.Right);
        list.Show();
        var heard = new List<string>();
        list.AddEvent("title", PanelEventType.Onclick, () => heard.Add("old"));
        list.AddEvent("title", PanelEventType.Onclick, () => heard.Add("new"));
        // A new scene takes no clicks for a second.
        bench.Viewer.Frames(70);
        bench.Click("title");
        Assert.Equal(["new"], heard);
        list.AddEvent("title", PanelEventType.onDragStart, () => heard.Add("drag"));
        list.TargetPanel.GetChild("title")!.Raise(EventKind.Click);
        Assert.Equal(["new"], heard);

        Assert.True(bench.Ui.Packages.IsAdded("Menus"));
        // The package and the pages may go only now, with the last scene that uses them.
        bench.Scenes.Scenes.RemoveAllScene();
        Assert.False(bench.Ui.Packages.IsAdded("Menus"));
        Assert.Equal(0, bench.Ui.Pages.ChildCount);
    }

    /// <summary>
    /// The tag T2:1-6-21 yields colour 6 while the button is selected. A change of theme must
    /// recolour the text without losing that state, and an unknown theme name leaves WhiteH in
    /// force.
    /// </summary>
    [Fact]
    public void Every_theme_colours_what_is_open_and_a_button_keeps_its_state()
    {
        using var bench = new InterfaceFixture();
        var (_, menu) = Open(bench);
        bench.Write("Menus/Tools", """
            <row><text name="fixed" tag="T1:3" text="x"/>
              <button name="tool" tag="GP:Normal-Select"><text name="title" tag="T2:1-6-21" text="x"/></button></row>
            """);
        var tools = menu.Make("Tools", UIDisplayArea.Null);
        var title = tools.TargetPanel.Find<UiText>("tool/title")!;
        var button = (UiButton)title.Parent!;
        // Prefers the state the button was told to show and falls back on its selection.
        Colour Seen() => title.Colour.In(bench.Ui.Theme, button.ShownState ?? (button.Selected ? ColourState.Selected : ColourState.Normal));

        tools.SetButtonColor(button, ButtonSate.Select);
        foreach (var name in new[] { "BlackH", "GreyV", "WhiteH", "nonsense" })
        {
            ThemeController.instance.SetThemeData(name);
            Assert.Equal(ThemeController.instance.SetThemeSprite(6), Seen());
            Assert.Equal(ThemeController.instance.SetThemeSprite(ColorType.colorThree), tools.TargetPanel.Find<UiText>("fixed")!.Colour.In(bench.Ui.Theme, ColourState.Normal));
        }
        Assert.Equal(ThemeType.WhiteH, ThemeController.instance.runTimeThemeConfig.themeType);
        Assert.Equal(Colour.FromHex("0A7862"), Seen());
        tools.SetButtonColor(button, ButtonSate.Normal);
        Assert.Equal(Colour.FromHex("1E2224"), Seen());
    }

    /// <summary>
    /// Writes the pages before any agent is made from them. Each title is the page's own name, so
    /// bench.Texts lists which pages are on show.
    /// </summary>
    private static (BaseOsmerScene Scene, Menu Menu) Open(InterfaceFixture bench)
    {
        foreach (var name in new[] { "List", "First", "Second", "Alone", "Levels", "Layers" })
            bench.Write("Menus/" + name, $"""<box><button name="title" style="main" title="{name}"/></box>""");
        var scene = bench.Scenes.Add("A", AddScentType.Overlay);
        var menu = new Menu(scene);
        bench.Scenes.Settle();
        return (scene, menu);
    }

    /// <summary>Makes what a test asks for.</summary>
    private sealed class Menu(BaseOsmerScene scene) : BaseNoUISceneFunction(scene, FunctionID.LeftMenu, true)
    {
        public string[] Panels { get; init; } = [];

        /// <summary>
        /// Filled in the order of Panels, so an index there finds the proxy here.
        /// </summary>
        public List<UIPanelProxy> Proxies { get; } = [];

        public UIGcomponentAgent Make(string name, UIDisplayArea area) => CreateGcomponentAgent("Menus", name, area, false);

        /// <summary>
        /// Runs when the function reaches its interface stage, which is why tests wait for that
        /// state before they touch Proxies.
        /// </summary>
        public override void UiInstance(bool isHorizontal)
        {
            foreach (var name in Panels) Proxies.Add(UiManager.CreateUComponentAgent(this, name, null, true, UIDisplayArea.Null, -1));
        }
    }

    /// <summary>Can take its data only when it has found its text.</summary>
    public sealed class Waking : BasePanel
    {
        private PanelText? text;

        /// <summary>
        /// Throws if it is called before BaseAwake has found the text, so the test also proves that
        /// order for panels made under a closed scene.
        /// </summary>
        public override void Init(object? obj, bool isResume) => text!.Text = "awake";

        protected override void BaseAwake()
        {
            base.BaseAwake();
            text = Entity.GetInChildren<PanelText>();
        }
    }
}
