using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Viewer.Ui.Stack;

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
        panel.OnEnter();
        panel.OnPause();
        Assert.Equal((0f, false, false), (group.Alpha, group.Interactable, group.BlocksPointers));
        panel.OnResume();
        panel.OnEnter();
        Assert.Equal(1f, group.Alpha);

        panel.AddData(true, ("a", 1), ("a", 2));
        panel.SetState(new JObject { ["text"] = "股骨", ["list"] = new JArray(1) });
        panel.SetState("""{"Key":"one","Value":"x"}""");
        Assert.Equal((2, "股骨", "[1]", "x", null), (panel.GetState<int>("a"), panel.GetState("text"), panel.GetState("list"), panel.GetState("one"), panel.GetState<string>("none")));
        Assert.Throws<InvalidCastException>(() => panel.GetState<string>("a"));

        panel.AddCallBackAction(() => calls.Add("exit"));
        panel.OnExit();
        Assert.Equal(1f, group.Alpha);
        Assert.Null(panel.GetState("a"));
        panel.OnExit();
        Assert.Equal(0f, group.Alpha);
        Assert.Equal(["enter", "exit"], calls);
    }

    public sealed class Page : BasePanel;
}
