using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Info;

public sealed class ToolMenuTests
{
    [Fact]
    public void Steps_are_undone_and_redone_and_a_reset_ends_them_all()
    {
        using var bench = new InformationBench();
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple", bench.Tools);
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
        bench.Click("teach");
        Assert.Equal("model search teach cut AR reset tool simple Previous brush", bench.Tools);
        bench.Click("teach");
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple Previous", bench.Tools);

        bench.Click("Split");
        bench.Click("Previous");
        Assert.Equal("OpenSplitMode CloseSplitMode", string.Join(' ', bench.Body.View.Functions.OfType<SplitModeFunction>().Single().Heard));

        // A tool that comes back by undo sends the pen away too.
        foreach (var name in new[] { "Split", "Split", "teach", "Previous", "Previous" }) bench.Click(name);
        Assert.Equal("model search teach Split cut Cursor AR reset tool simple Previous Next step", bench.Tools);
    }

    private abstract class Tool(BaseModelView view, FunctionID id) : BaseModelFunction(view, id, false)
    {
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
