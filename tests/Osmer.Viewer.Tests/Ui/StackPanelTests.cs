/*
 * Checks the life of a stacked panel, first on a bare BasePanel and then through UIManager's
 * stack. Stacking registers three panels whose only text is their own name, so Seen can tell by
 * these texts which are visible. Pushed panels load over frames, so the tests run frames before
 * they look. A covered panel stays in the tree with its alpha at zero, which is why Seen checks
 * alpha as well.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Viewer.Ui.Stack;
using PanelClasses = Osmer.Viewer.Ui.PanelClasses;

namespace Osmer.Viewer.Tests.Ui;

public sealed class StackPanelTests
{
    [Fact]
    public void A_panel_keeps_its_data_until_it_ends_and_is_unseen_while_it_waits()
    {
        using var bench = new InterfaceFixture();
        bench.Write("panels/Page", "<box><text text=\"x\"/></box>");
        var panel = bench.Ui.Panels.Create("Page").AddComponent<Page>();
        var group = panel.Entity.AddComponent<PanelGroup>();
        var calls = new List<string>();
        panel.AddEnterAction(() => calls.Add("enter"));
        // OnEnter is called twice in this test, yet the enter action is expected only once in the
        // list at the end.
        panel.OnEnter();
        panel.OnPause();
        Assert.Equal((0f, false, false), (group.Alpha, group.Interactable, group.BlocksPointers));
        panel.OnResume();
        panel.OnEnter();
        Assert.Equal(1f, group.Alpha);

        // Of two values under one key the later wins, so "a" is 2. A JObject adds its members,
        // with the array kept as the text [1], and a JSON text with Key and Value adds a single
        // entry. A missing key gives null, but asking for a present value as the wrong type
        // throws.
        panel.AddData(true, ("a", 1), ("a", 2));
        panel.SetState(new JObject { ["text"] = "股骨", ["list"] = new JArray(1) });
        panel.SetState("""{"Key":"one","Value":"x"}""");
        Assert.Equal((2, "股骨", "[1]", "x", null), (panel.GetState<int>("a"), panel.GetState("text"), panel.GetState("list"), panel.GetState("one"), panel.GetState<string>("none")));
        Assert.Throws<InvalidCastException>(() => panel.GetState<string>("a"));

        panel.AddCallBackAction(() => calls.Add("exit"));
        // The first exit drops the data but leaves the group visible; the second brings alpha to
        // zero. The exit action still runs just once.
        panel.OnExit();
        Assert.Equal(1f, group.Alpha);
        Assert.Null(panel.GetState("a"));
        panel.OnExit();
        Assert.Equal(0f, group.Alpha);
        Assert.Equal(["enter", "exit"], calls);
    }

    [Fact]
    public void A_covered_panel_waits_unseen_and_comes_back_with_what_the_other_hands_over()
    {
        using var bench = Stacking(out var stack);
        // Pushing the same name twice before it has loaded must give one panel, and later one pop
        // must be enough to remove it.
        stack.PushPanel("A");
        stack.PushPanel("A");
        bench.Viewer.Frames(2);
        var first = Assert.Single(bench.Ui.Panels.Root.Children, node => node.Name == "A");

        // Each push keeps its own way, although both load together.
        stack.PushPanel("B");
        stack.PushOverridePanel("C");
        bench.Viewer.Frames(2);
        // PushPanel hid A when B came, while PushOverridePanel left B visible under C.
        Assert.Equal(["B", "C"], Seen(bench));

        stack.PopPanel();
        // Values given to PopPanel go to the panel that is uncovered, here A, and not to the one
        // being closed.
        stack.PopPanel(("answer", 42));
        bench.Viewer.Frames();
        Assert.Equal(["A"], Seen(bench));
        Assert.Equal(42, stack.Top!.GetState("answer"));
        stack.PopPanel();
        bench.Viewer.Frames();
        Assert.Empty(Seen(bench));
        Assert.True(first.IsDisposed);
        Assert.Null(stack.Top);
    }

    [Fact]
    public void A_popped_panel_is_no_longer_hidden_and_closing_all_runs_no_exit_action()
    {
        using var bench = Stacking(out var stack);
        stack.PushPanel("A");
        bench.Viewer.Frames(2);
        stack.SetPanelActive("A", false);
        Assert.Empty(Seen(bench));
        stack.PopPanel();

        // The name was hidden by SetPanelActive and then popped; it can be pushed again and
        // becomes Top. Its exit action fails the test if closing all panels runs it.
        stack.PushPanel("A", null, () => Assert.Fail("The exit action ran."));
        bench.Viewer.Frames(2);
        Assert.Equal("A", stack.Top?.panelType);
        stack.PushPanel("B");
        // No frame has passed since B was pushed, so the frames that follow show that B doesn't
        // turn up after everything was closed.
        stack.DisableAllPanel();
        bench.Viewer.Frames(2);
        Assert.Empty(Seen(bench));
    }

    [Fact]
    public void A_panel_that_closes_itself_leaves_the_one_above_it_alone()
    {
        using var bench = Stacking(out var stack);
        stack.PushPanel("A");
        bench.Viewer.Frames(2);
        var first = stack.Top!;
        stack.PushPanel("B");
        bench.Viewer.Frames(2);
        // A lies under B here. Closing it must take out just A, and closing it again must do
        // nothing; the pop of B then finds an empty stack instead of uncovering A.
        stack.ClosePanel(first);
        stack.ClosePanel(first);
        Assert.Equal(["B"], Seen(bench));
        stack.PopPanel();
        Assert.Null(stack.Top);
    }

    /// <summary>
    /// Each name gets its own layout but shares the class Page. The caller owns the returned
    /// fixture and must dispose it.
    /// </summary>
    private static InterfaceFixture Stacking(out UIManager stack)
    {
        var bench = new InterfaceFixture();
        foreach (var name in new[] { "A", "B", "C" })
        {
            bench.Write("panels/" + name, $"<box name=\"{name}\"><text text=\"{name}\"/></box>");
            PanelClasses.Current.AddStacked<Page>(name);
        }
        stack = UIManager.Instance;
        return bench;
    }

    /// <summary>
    /// Alpha is read from the text's parent, the panel's root box, because pausing a panel sets the
    /// alpha of its group there.
    /// </summary>
    private static string[] Seen(InterfaceFixture bench) => [.. bench.Shown<UiText>().Where(text => text.Parent!.Alpha > 0).Select(text => text.Text)];

    public sealed class Page : BasePanel;
}
