using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Info;

public sealed class ToolMenuTests
{
    [Fact]
    public void Steps_are_undone_and_redone_and_a_reset_ends_them_all()
    {
        using var bench = new InformationBench();
        Assert.Equal("model reset tool simple", bench.Tools);
        bench.Tap("Leg");
        bench.Click("hide");
        Assert.Equal("model reset tool simple Previous", bench.Tools);

        bench.Click("Previous");
        Assert.Equal(("Arm Leg* Rib Head_1 Head_2", "model reset tool simple Previous Next step"), (bench.Body.Looks, bench.Tools));
        Assert.EndsWith("ClickBackLast", bench.Told);
        bench.Click("Next step");
        Assert.Equal("Arm Leg*- Rib Head_1 Head_2", bench.Body.Looks);

        bench.Click("reset");
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", "model reset tool simple", ""), (bench.Body.Looks, bench.Tools, bench.Texts));
    }

    [Theory]
    [InlineData(true, "model reset tool simple Previous")]
    [InlineData(false, "reset Previous model simple")]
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
    public void Tools_that_exclude_each_other_come_back_after_a_reset()
    {
        using var bench = new InformationBench();
        _ = new NoFunction(bench.Body.View, FunctionID.Teach);
        bench.Send(FunctionID.LeftMenu, SceneMessageCMD.Reset);
        bench.Click("teach");
        Assert.Contains("num_vexa_jiaoxue", bench.Told);
        bench.Click("Previous");
        Assert.Contains("num_vexa_lasts", bench.Told);
    }

    private sealed class NoFunction(BaseModelView view, FunctionID id) : BaseModelFunction(view, id, false)
    {
        public override void Init()
        {
        }

        public override void UiInstance(bool isHorizontal)
        {
        }
    }
}
