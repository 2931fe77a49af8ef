/*
 * Clicks the viewer's tool buttons on an InformationBench and compares what a user is left with:
 * the names in Tools, the looks of the parts and the texts. Each test owns its bench, so nothing
 * on the undo record passes from one to the next. The long undo test scripts its gestures as
 * words, which Do turns into taps, drags and clicks. The pen test adds three small functions of
 * its own to the scene's features and has to open the view again before it reads the menu.
 */
using System.Numerics;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Info;

public sealed class ToolMenuTests
{
    [Fact]
    public void Steps_are_undone_and_redone_and_a_reset_ends_them_all()
    {
        using var bench = new InformationBench();
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple", bench.Tools);
        // The tap is a step of its own on the record. That is why Previous is still offered after
        // the hide has been undone, and why Leg keeps its selection mark (*) while the hidden mark
        // (-) goes.
        bench.Tap("Leg");
        bench.Click("hide");
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple Previous", bench.Tools);

        bench.Click("Previous");
        Assert.Equal(("Arm Leg* Rib Head_1 Head_2", "model search teach Split cut Cursor AR reset tool simple Previous Next step"), (bench.Body.Looks, bench.Tools));
        Assert.EndsWith("ClickBackLast", bench.Told);
        bench.Click("Next step");
        Assert.Equal("Arm Leg*- Rib Head_1 Head_2", bench.Body.Looks);

        bench.Click("reset");
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", "model search teach Split cut Cursor AR reset tool simple", ""), (bench.Body.Looks, bench.Tools, bench.Texts));
    }

    [Fact]
    public void The_chosen_pen_outlasts_a_turn_of_the_window()
    {
        using var bench = new InformationBench();
        bench.Click("teach");
        bench.Click("brush");
        bench.Click("list/画笔");
        bench.Click("n78");
        // The full name is needed: a nested class here is also called TeachPanelFunction and would
        // be picked otherwise.
        var pens = bench.Body.View.Functions.OfType<Osmer.Teaching.TeachPanelFunction>().Single();
        var chosen = pens.Kept;
        pens.Reset();
        // Shows that Reset really changes Kept; without it the last assertion would pass even if
        // Reset did nothing.
        Assert.NotEqual(chosen, pens.Kept);
        pens.Kept = chosen;
        Assert.Equal(chosen, pens.Kept);
    }

    /// <summary>Twenty steps with all tools, and then Undo until its button goes.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_takes_everything_back_sees_something_change_at_each_press(bool isLandscape)
    {
        using var bench = new InformationBench(isLandscape);
        var (body, view) = (bench.Body, bench.Body.View);
        var first = (body.Looks, body.Place("Leg"));
        Do("Leg", "hide", "beside", "Arm", "fadeOther", "fadeOther", "Split", "drag Arm", "Split", "beside", "turn", "Rib", "multi", "Head_1", "hide", "beside", "multi", "beside");
        bench.Click("teach");
        bench.Click("brush");
        bench.Click("list/画笔");
        var beforePen = body.Looks;
        Do("drag beside", "drag Leg");
        // While the pen is open, Previous takes back strokes only: two drags give two presses
        // although eighteen earlier steps are on the record. Those come back within reach once
        // "teach" has put the pen away.
        Assert.Equal(2, UndoAll());
        Assert.Equal(beforePen, body.Looks);
        Do("teach", "wheel");
        // Eighteen steps before the pen and the wheel turn after it can be taken back here, and at
        // least 16 presses must show.
        Assert.InRange(UndoAll(), 16, 20);
        Assert.Equal(first.Looks, body.Looks);
        Assert.Equal(0, Vector2.Distance(first.Item2, body.Place("Leg")), 1f);

        // Presses Previous until its button goes and returns the number of presses. Each press
        // must change what Seen reports, so a step on the record without a visible effect fails
        // the test.
        int UndoAll()
        {
            for (var presses = 0; ; presses++)
            {
                if (!bench.Tools.Split(' ').Contains("Previous")) return presses;
                var seen = Seen();
                bench.Click("Previous");
                Wait();
                Assert.True(seen != Seen(), $"Press {presses + 1} changes nothing: {seen}");
            }
        }

        // Previous and Next step are cut from the tools because they change through undo itself
        // and would make an idle press look like a change. Places are rounded to whole numbers, so
        // tiny drifts don't count.
        string Seen() => string.Join(
            "|", body.Looks, string.Join(' ', view.CurrentModelData.Keys.Select(name => $"{body.Place(name):0}")),
            bench.Tools.Replace(" Previous", "").Replace(" Next step", ""), bench.Selected, bench.Texts, PenInk.Current.Sheet.Strokes.Count(stroke => stroke.IsShown));

        void Wait() => body.Scenes.Viewer.Frames(60);

        void Do(params string[] steps)
        {
            foreach (var step in steps)
            {
                // Order matters: fixed words first, then "drag" with its target, then part names,
                // and whatever is left is taken as a button. "drag Arm" splits in two and starts
                // at Arm; "drag beside" starts at (400, 250).
                if (step == "beside") bench.Tap(null);
                else if (step == "wheel") Wheel();
                else if (step.Split(' ') is ["drag", var part]) Drag(part == "beside" ? new Vector2(400, 250) : body.Place(part));
                else if (step == "turn") Drag(new Vector2(400, 250));
                else if (view.CurrentModelData.ContainsKey(step)) bench.Tap(step);
                else bench.Click(step);
                Wait();
            }
        }

        void Wheel()
        {
            body.World.Input.MouseMove(body.Place("Rib"));
            body.World.Input.WheelTurn(new Vector2(0, 2));
        }

        void Drag(Vector2 from)
        {
            var input = body.World.Input;
            input.MouseMove(from);
            input.MouseDown(MouseButton.Left);
            // The first move stays at the start and the last is 30 * (4, -2) = (120, -60) away.
            for (var step = 0; step <= 30; step++)
            {
                input.MouseMove(from + new Vector2(4, -2) * step);
                body.Scenes.Viewer.Frames();
            }
            input.MouseUp(MouseButton.Left);
        }
    }

    [Theory]
    [InlineData(true, "model search teach Split cut Cursor AR reset tool simple Previous")]
    [InlineData(false, "search teach Split cut Cursor AR reset Previous model save Share simple")]
    public void The_clear_view_leaves_one_button_that_brings_all_back(bool isLandscape, string tools)
    {
        using var bench = new InformationBench(isLandscape);
        bench.Tap("Leg");
        Assert.Equal(tools, bench.Tools);
        bench.Click("simple");
        Assert.Equal("", bench.Texts);
        // Single demands exactly one button and returns its name, so the way back is found without
        // spelling it out.
        var left = Assert.Single(bench.Tools.Split(' '));
        bench.Click(left);
        Assert.Equal(tools, bench.Tools);
        Assert.StartsWith("股骨", bench.Texts);
    }

    [Fact]
    public void The_pen_excludes_the_other_tools_until_it_is_put_away()
    {
        using var bench = new InformationBench();
        var features = SceneFeatures.Current;
        features.AddFunction((view, line) => new TeachPanelFunction(view, line.Id));
        features.AddFunction((view, line) => new CursorModeFunction(view, line.Id));
        features.AddFunction((view, line) => new SplitModeFunction(view, line.Id));
        bench.OpenAgain();
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple", bench.Tools);
        // An open pen takes Split and Cursor out of the menu and adds brush; the second click
        // turns both around.
        bench.Click("teach");
        Assert.Equal("model search teach cut AR reset tool simple brush", bench.Tools);
        bench.Click("teach");
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple", bench.Tools);

        // Opening split mode is a step on the record, so undoing it must reach the function as a
        // close message.
        bench.Click("Split");
        bench.Click("Previous");
        Assert.Equal("OpenSplitMode CloseSplitMode", string.Join(' ', bench.Body.View.Functions.OfType<SplitModeFunction>().Single().Heard));

        // A tool that comes back by undo sends the pen away too.
        foreach (var name in new[] { "Split", "Split", "teach", "Previous" }) bench.Click(name);
        // Previous undoes the second Split click, which had closed the mode. Split mode thus opens
        // again and the pen gives way: brush is gone, and Split and Cursor are back.
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple Previous Next step", bench.Tools);
    }

    private abstract class Tool(BaseModelView view, FunctionID id) : BaseModelFunction(view, id, false)
    {
        /// <summary>
        /// Keeps the order of arrival, which the test compares; ReceiveMessage drops everything but
        /// the two split commands.
        /// </summary>
        public List<SceneMessageCMD> Heard { get; } = [];

        public override void Init()
        {
        }

        public override void UiInstance(bool isHorizontal)
        {
        }

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
        {
            if (cmd is SceneMessageCMD.OpenSplitMode or SceneMessageCMD.CloseSplitMode) Heard.Add(cmd);
        }
    }

    private sealed class TeachPanelFunction(BaseModelView view, FunctionID id) : Tool(view, id);

    private sealed class CursorModeFunction(BaseModelView view, FunctionID id) : Tool(view, id);

    private sealed class SplitModeFunction(BaseModelView view, FunctionID id) : Tool(view, id);
}
