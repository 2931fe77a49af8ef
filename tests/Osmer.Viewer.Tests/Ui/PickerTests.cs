/*
 * Checks the controls with which a user picks, types or drags: dropdown, toggle row, drill-down
 * and two-level menus, lists, text fields and a draggable picture. Panel turns a piece of XML into
 * a live entity, Dropdown builds on it, and Start sets up a menu function in a scene of its own.
 * The tests then click, press keys or move the mouse through the fixture and compare texts, focus,
 * positions and the callbacks they collected. Small private classes at the end open up or fill in
 * the base classes under test.
 */
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class PickerTests : IDisposable
{
    private readonly InterfaceFixture screen = new();

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// The list's lower edge has to lie above the dropdown's upper edge, as y grows downwards.
    /// Closing is told before the new value, and a click on the blocker closes without telling any
    /// value. From C, Up and Enter choose B, and setting -1 afterwards changes and tells nothing.
    /// </summary>
    [Fact]
    public void A_dropdown_at_the_lower_edge_opens_upwards_and_only_a_pick_chooses()
    {
        var (dropdown, told) = Dropdown();
        screen.Click("Drop");
        var list = PanelRect.Of(dropdown.Entity.Find("UIDropdown List")!).Node;
        Assert.True(list.ToRoot(list.Size).Y < dropdown.Node.ToRoot(default).Y);
        screen.Click("Item 2: C");
        screen.Viewer.Frames(20);
        Assert.Equal("C", screen.Texts);

        screen.Click("Drop");
        screen.Click("Blocker");
        screen.Viewer.Frames(20);
        screen.Click("Drop");
        screen.Press(Key.Up);
        screen.Press(Key.Enter);
        dropdown.value = -1;
        Assert.Equal(["True", "False", "2", "True", "False", "True", "False", "1"], told);
        Assert.Equal("B", dropdown.captionText!.Text);
    }

    /// <summary>
    /// The parent gets an Escape handler that counts. The first press must be used up by the list,
    /// and only the second, after the list has faded, may reach the parent.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Escape_closes_the_open_list_and_not_what_it_stands_in(bool hasBlocker)
    {
        var (dropdown, _) = Dropdown();
        var left = 0;
        ((UiComponent)PanelRect.Of(dropdown.Entity.Parent!).Node).Escape = () => left++;
        dropdown.isShowBlocker = hasBlocker;
        screen.Click("Drop");
        screen.Press(Key.Escape);
        Assert.Equal((false, 0), (dropdown.isShow, left));
        screen.Viewer.Frames(20);
        screen.Press(Key.Escape);
        Assert.Equal(1, left);
    }

    /// <summary>
    /// The list survives its panel's closing only when it has no blocker and is not already fading.
    /// The blocker is gone in each case, since one left behind would go on catching clicks.
    /// </summary>
    [Theory]
    [InlineData(true, false, false)]
    [InlineData(true, true, false)]
    [InlineData(false, true, false)]
    [InlineData(false, false, true)]
    public void A_closing_panel_takes_its_list_along_unless_that_is_open_in_it(bool hasBlocker, bool fades, bool stays)
    {
        var (dropdown, _) = Dropdown();
        dropdown.isShowBlocker = hasBlocker;
        dropdown.Show();
        if (fades) dropdown.Hide();
        dropdown.Entity.Parent!.SetActive(false);
        screen.Viewer.Frames();
        dropdown.Entity.Parent.SetActive(true);

        Assert.Null(screen.Ui.FindPointOf("Blocker"));
        Assert.Equal(stays, screen.Ui.FindPointOf("Item 0: A") is not null);
        // Opening again must last 20 frames, so that nothing left of an interrupted fade closes
        // the new list.
        dropdown.Show();
        screen.Viewer.Frames(20);
        Assert.True(dropdown.isShow);
    }

    /// <summary>
    /// Told is what the callback should hear: with a UIToggleGroup the initial ChangeToggle is
    /// reported as well, without one only the clicks are. A second click on B is reported again but
    /// does not switch it off.
    /// </summary>
    [Theory]
    [InlineData("UIToggleManager", "B B")]
    [InlineData("UIToggleGroup UIToggleManager", "A B B")]
    public void One_toggle_of_a_row_is_lit_however_often_it_is_clicked(string components, string told)
    {
        var panel = Panel($"""<row components="{components}"><button style="chip" visible="false" components="UIToggle"><box name="On"><text/></box></button></row>""");
        var manager = panel.GetInChildren<UIToggleManager>()!;
        var heard = new List<string?>();
        // The second call must replace the row made here, or "old" would remain beside A, B and C.
        manager.CreateUIToggleGroup(panel, [new(1, "old")], null);
        manager.CreateUIToggleGroup(panel, [new(1, "A"), new(2, "B"), new(3, "C")], toggle => heard.Add(toggle.text));
        manager.ChangeToggle(0);
        Assert.Equal("A", screen.Texts);

        screen.Click("B");
        screen.Viewer.Frames(30);
        screen.Click("B");
        Assert.Equal("B", screen.Texts);
        Assert.Equal(["B"], screen.Shown<UiButton>().Where(button => button.Selected).Select(button => button.Name));
        Assert.Throws<IndexOutOfRangeException>(() => manager.ChangeToggle(3));
        // The callbacks are compared only after the row is destroyed, so that a toggle reporting
        // during its own removal would be noticed.
        panel.DestroyNow();
        screen.Viewer.Frames(2);
        Assert.Equal(told, string.Join(' ', heard));
    }

    /// <summary>
    /// The first branch is open from the start, so Knee can be clicked at once. Two entries share
    /// that name, yet only one may light up, which with Leg makes two selected buttons.
    /// </summary>
    [Fact]
    public void The_drill_down_menu_follows_the_picks_and_confirms_only_a_leaf()
    {
        var menu = Start(view => new Regions(view));
        menu.InitializePanelList(new());
        menu.UiDisplay(true);
        Assert.False(menu.IsSend);
        menu.InitializeData([Item("Leg", Item("Knee"), Item("Knee")), Item("Upper limb", Item("Arm"), Item("Hand", Item("Palm")))]);
        screen.Click("Knee");
        Assert.Equal(2, screen.Shown<UiButton>().Count(button => button.Selected));

        // Going from Palm back to Arm must drop the column below Hand and shorten the path to
        // "Upper limb/Arm".
        foreach (var name in new[] { "Upper limb", "Hand", "Palm", "Arm" }) screen.Click(name);
        Assert.Contains("Upper limb/Arm|Leg|Upper limb|Arm|Hand|重置", screen.Texts);
        Assert.Equal((true, "Arm"), (menu.IsSend, menu.data));
        // Leg is a branch, so confirming leaves the menu open; after Knee, a leaf, the same click
        // closes it.
        screen.Click("Leg");
        screen.Click("confirm");
        Assert.Contains("Knee", screen.Texts);
        screen.Click("Knee");
        screen.Click("confirm");
        Assert.Equal("", screen.Texts);
    }

    [Fact]
    public void The_two_level_menu_pages_through_entries_that_do_not_fit()
    {
        var menu = Start(view => new Marks(view));
        menu.InitializeData(new(), "", "Marks");
        MultiStyleList groups = new() { multiStyleLists = [Group("Front", 7), Group("Back", 1)] };
        menu.Reset(groups, "View", "Marks");
        Assert.Equal("View|Front|Back", screen.Texts);

        screen.Click("Front");
        screen.Click("nextbtn");
        screen.Viewer.Frames(30);
        var scroller = screen.Shown<UiList>().Single().Scroller!;
        Assert.Equal(5f / 7f, scroller.PercentAcross, 0.01f);

        // What a turned window brings back; a picked entry is in sight, but nobody has moved the others.
        var moved = menu.Moved;
        // The index -1 means that no entry is picked, so the position set from outside is the one
        // that counts.
        menu.UpdateUIStatus(groups.multiStyleLists[0], -1);
        menu.Moved = moved;
        screen.Viewer.Frames(2);
        Assert.Equal((moved, moved), (scroller.PercentAcross, menu.Moved));
        // Entry 6 is the last of seven, so the list runs to its end to show it, while Moved stays
        // at 0 because the user did not scroll.
        menu.UpdateUIStatus(groups.multiStyleLists[0], 6);
        menu.Moved = 0f;
        screen.Viewer.Frames(2);
        Assert.Equal((1f, 0f), (scroller.PercentAcross, menu.Moved));

        menu.UpdateUIStatus(groups.multiStyleLists[1], 0);
        Assert.Equal("Back|A long entry 0", screen.Texts);
        Assert.Null(screen.Ui.FindPointOf("nextbtn"));

        // Set before the second menu is started, which then scrolls downwards instead of across. A
        // move of the scroller itself does reach Moved.
        UIManager.IsHorizontal = false;
        var upright = Start(view => new Marks(view));
        upright.Reset(groups, "View", "Marks");
        upright.UpdateUIStatus(groups.multiStyleLists[0], -1);
        upright.Moved = moved;
        var below = screen.Shown<UiList>().Last().Scroller!;
        Assert.Equal(moved, below.PercentDown, 0.01f);
        below.PercentDown = 0f;
        Assert.Equal(0f, upright.Moved);
    }

    /// <summary>
    /// Entries added before InitUI are lost, as the list then fills itself from GetInitListSource.
    /// Removing B leaves the numbers 0 and 2 instead of closing the gap.
    /// </summary>
    [Fact]
    public void A_list_keeps_the_numbers_of_its_rows_and_takes_the_room_that_is_left()
    {
        var panel = Panel("""
            <column h="800"><box h="100"/><box h="60" visible="false"/>
              <column name="List" scroll="down"><column name="Viewport"><column name="Content"><text name="Default" visible="false"/></column></column></column>
            </column>
            """);
        var list = panel.FindDeep("List")!.AddComponent<Names>();
        list.AddInfo("too early", false);
        list.InitUI();
        list.RemoveInfo("B", false);
        list.GetItems()[0].UpdateLayoutAction!();
        screen.Viewer.Frames(2);
        Assert.Equal("A|C", screen.Texts);
        Assert.Equal([0, 2], list.GetItems().Select(row => row.index));
        // The hidden box takes no room: counting it would leave at most 800 - 100 - 60 = 640.
        Assert.Equal(658f, list.scrollPanel!.Node.Height);
    }

    [Fact]
    public void A_list_given_back_twice_is_lent_once()
    {
        var (first, second) = (ListPool<int>.Get(), ListPool<int>.Get());
        foreach (var list in new[] { first, second, first }) ListPool<int>.Release(list);
        // Lists compare by reference, so three distinct objects prove that the one released twice
        // was not handed out twice.
        Assert.Equal(3, new HashSet<object>([ListPool<int>.Get(), ListPool<int>.Get(), ListPool<int>.Get()]).Count);
    }

    [Fact]
    public void Tab_goes_round_the_fields_of_a_column_one_at_a_time()
    {
        var fields = Panel($"<column>{string.Concat(Enumerable.Repeat("""<input w="300" h="80" components="ChangeInputFieldCursor"/>""", 3))}</column>")
            .GetAllInChildren<PanelInput>().ToList();
        screen.Ui.Update();
        fields[1].Select();
        screen.Press(Key.Tab);
        Assert.True(fields[2].Drawn.IsFocused);
        screen.Press(Key.Tab);
        Assert.True(fields[0].Drawn.IsFocused);
    }

    /// <summary>
    /// The mouse goes 50 down and the picture 100, so one mouse unit is two interface units.
    /// Across, 1010 would give 2020, but the picture stops EdgeDistance short of the right edge at
    /// 2048.
    /// </summary>
    [Fact]
    public void A_dragged_picture_stays_within_reach()
    {
        var picture = Panel("""<box name="Picture" left="0" top="0" w="512" h="512" components="UIDrag"/>""").GetInChildren<UIDrag>()!.Node;
        var input = screen.Viewer.World.Input;
        input.MouseMove(new(10, 758));
        input.MouseDown(MouseButton.Left);
        screen.Viewer.Frames();
        input.MouseMove(new(1020, 708));
        screen.Viewer.Frames();
        Assert.Equal(new(2048 - UIDrag.EdgeDistance, 100), picture.Position);
    }

    private static ProgressiveListItem Item(string name, params ProgressiveListItem[] children) => new() { Name = name, data = name, Children = [.. children] };

    /// <summary>
    /// The entries' names are long so that seven do not fit into one page.
    /// </summary>
    private static MultiStyleListSecondaryData Group(string name, int entries) =>
        new() { ch_name = name, children = [.. Enumerable.Range(0, entries).Select(i => new MultiStyleListSecondaryData { ch_name = $"A long entry {i}" })] };

    /// <summary>
    /// Reuses one file name, so each call overwrites the sample before. The outer box gives the
    /// control a parent that tests can hide or give a handler.
    /// </summary>
    private Entity Panel(string xml)
    {
        screen.Write("panels/Sample", $"<box>{xml}</box>");
        return screen.Ui.Panels.Create("Sample");
    }

    /// <summary>
    /// Stands at the bottom edge, which forces the list upwards. The callbacks are attached after
    /// the options, so told holds only what the test itself causes.
    /// </summary>
    private (UIDropdown, List<string>) Dropdown()
    {
        var dropdown = Panel("""<part name="Drop" src="CommonPackage/Dropdown" left="0" bottom="0" w="400" components="UIDropdown"/>""").GetInChildren<UIDropdown>()!;
        var told = new List<string>();
        dropdown.AddOptions(["A", "B", "C"]);
        dropdown.onShow = isShown => told.Add($"{isShown}");
        dropdown.onValueChanged += index => told.Add($"{index}");
        return (dropdown, told);
    }

    /// <summary>
    /// Runs Start by hand, as no scene manager drives this scene, and then displays the panels so
    /// that their texts can be read.
    /// </summary>
    private static T Start<T>(Func<BaseModelView, T> make) where T : BaseModelFunction
    {
        var scene = new ViewScene(new SceneRecipe(nameof(ViewScene), []), "Menus", "Menus");
        var menu = make(new NullModelView(scene, scene.SceneNoun, 0, 0, 0, 0));
        menu.Start();
        scene.UiManager.DisplayAllPanel();
        return menu;
    }

    private sealed class Marks(BaseModelView view) : BaseMultiStyleListFunction(view, FunctionID.ScanModel, true)
    {
        /// <summary>
        /// Opens the protected MovedOn to the test.
        /// </summary>
        public float Moved
        {
            get => MovedOn;
            set => MovedOn = value;
        }
    }

    private sealed class Regions(BaseModelView view) : BaseProgressiveListFunction(view, FunctionID.CFD, true);

    private sealed class Row : BaseListItem<string>
    {
        /// <summary>
        /// Needs a PanelText on the row's own entity, which the Default template provides.
        /// </summary>
        public override void RefreshUI() => Entity.Get<PanelText>()!.Text = Info;
    }

    private sealed class Names : BaseList<Row, string>
    {
        protected override IEnumerable<string> GetInitListSource() => ["A", "B", "C"];
    }
}
