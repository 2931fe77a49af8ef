/*
 * Runs small widgets of the interface in a real fixture: time texts, corner handles, a dropdown
 * and the progress panel. Make turns XML into a live panel, Drag plays a mouse gesture over
 * several frames, and the checks read what the fixture then shows. The widgets act only as frames
 * pass, so each step is followed by frames before its result is read.
 */
using System.Numerics;
using Osmer.Core.Time;
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class SmallWidgetTests : IDisposable
{
    private readonly InterfaceFixture bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Time_texts_follow_the_servers_clock_and_stop_at_their_ends()
    {
        // The clock is set before the panel is made, because both widgets count from the moment
        // read here. After two seconds 1.5 s are left, shown as 00:00:01 since fractions are
        // dropped; two minutes later the texts stand at zero and at the 61 s of maxTime.
        TimeManager.SetServerTimestamp(1_700_000_000);
        var (panel, now) = (Make("""<column><text name="down"/><text name="up"/></column>"""), TimeManager.GetServerLocalDateTime());
        panel.Find("down")!.AddComponent(new LeftTimeTxt { endTime = now.AddSeconds(3.5) });
        panel.Find("up")!.AddComponent(new TimeSpanTxt { startTime = now, maxTime = now.AddSeconds(61) });
        bench.Viewer.Frames(2, 1);
        Assert.Equal("00:00:01|00:00:02", bench.Texts);
        bench.Viewer.Frames(2, 60);
        Assert.Equal("00:00:00|00:01:01", bench.Texts);
    }

    [Fact]
    public void A_corner_handle_moves_its_own_corner_alone()
    {
        var frame = Make("""
            <box><box name="frame" left="400" top="400" right="400" bottom="400"><box left="0" top="0" right="0" bottom="0">
              <box name="up" right="0" top="0" w="80" h="80" blocks="true"/><box name="down" left="0" bottom="0" w="80" h="80" blocks="true"/>
            </box></box></box>
            """).Find("frame")!;
        frame.FindDeep("up")!.AddComponent<RightUpButton>();
        frame.FindDeep("down")!.AddComponent<LeftDownButton>();
        // The dragged corner goes to the pointer itself, not by the distance moved. The layout has
        // two units to a pixel: x from 300 to 900 gives left 600 and width 1200, and y from 100 to
        // 700 gives height 1200.
        Drag(new Vector2(810, 555), new Vector2(900, 700));
        Drag(new Vector2(210, 210), new Vector2(300, 100));

        var node = frame.Get<PanelRect>()!.Node;
        Assert.Equal((new Vector2(600, 136), new Vector2(1200, 1200)), (node.Position, node.Size));
    }

    [Fact]
    public void A_list_of_names_opens_by_itself_and_tells_even_its_first_one()
    {
        var picked = new List<string>();
        Make("""<box><part src="CommonPackage/Dropdown" w="560" components="UIDropdown"/></box>""").AddComponent<CreateToggleGroup>().CreateDropData("", ["a", "b"], picked.Add);
        bench.Viewer.Frames(60);
        // Several buttons may hold the text "a", so the last one in tree order is taken as the
        // row.
        bench.Ui.Above.Descendants().OfType<UiButton>().Last(row => row.Descendants().OfType<UiText>().Any(text => text.Text == "a")).Click();
        Assert.Equal(["a"], picked);
    }

    [Fact]
    public void The_progress_panel_offers_its_way_out_only_after_a_failure()
    {
        PanelClasses.Current.Add<ProgressPanelH>();
        // The second "0" shows that the button goes away again when a failure is followed by
        // normal progress.
        foreach (var (code, buttons) in new[] { ("0", 0), ("-1", 1), ("0", 0) })
        {
            UIManager.ShowModule(UIModuleName.ProgressPanelH, new MsgData(code, "40", "failed"));
            bench.Viewer.Frames(3);
            Assert.Equal(buttons, bench.Shown<UiButton>().Count());
        }
    }

    private Entity Make(string xml)
    {
        bench.Write("panels/Made", xml);
        var panel = bench.Ui.Panels.Create("Made");
        bench.Ui.Update();
        return panel;
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        var input = bench.Viewer.World.Input;
        // The middle point gives the handle a move while the button is down, before the end is
        // reached.
        foreach (var step in new Action[] { () => input.MouseMove(from), () => input.MouseDown(MouseButton.Left), () => input.MouseMove((from + to) / 2), () => input.MouseMove(to), () => input.MouseUp(MouseButton.Left) })
        {
            step();
            bench.Viewer.Frames(2);
        }
    }
}
