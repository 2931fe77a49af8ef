/*
 * Drives alerts, toasts and tips through real keys, clicks and taps, and collects their callbacks
 * in one list of words. That list also hears "pick" when a tap gets through to the click queue,
 * which shows whether an alert shields what lies beneath. Time passes only in the frames a test
 * runs, so lifetimes can be checked by adding up their seconds.
 */
using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class AlertTests : IDisposable
{
    private readonly InterfaceFixture bench = new();
    private readonly List<string> heard = [];

    /// <summary>
    /// Stands in for whatever a tap on the full screen would pick.
    /// </summary>
    public AlertTests() =>
        EventController.Instance.oneClickEventQueue.addController("pick", (Vector3 _) => heard.Add("pick"), WINDOWS_MODE.FULLSCREEN);

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData("Confire", "yes")]
    [InlineData("Cancel", "no")]
    [InlineData("CloseBtn", "no")]
    [InlineData("Enter", "yes")]
    [InlineData("Escape", "no")]
    public void Every_way_out_of_a_question_gives_its_answer_once(string way, string answer)
    {
        // With null as its caption, the refusing button shows 取消.
        Ask("删除？", "删除后不能恢复。", "删除", null);
        Assert.Equal("删除？|删除后不能恢复。|取消|删除", bench.Texts);
        // A way that names a key is pressed; any other is taken for the name of a button.
        if (Enum.TryParse<Key>(way, out var key)) bench.Press(key);
        else bench.Click(way);
        Assert.Equal([answer], heard);
        Assert.Equal("", bench.Texts);

        // Enter would confirm an alert that still listened, so a second answer would show up here.
        bench.Press(Key.Enter);
        Assert.Equal([answer], heard);
    }

    [Fact]
    public void An_alert_never_shows_or_does_what_the_one_before_it_was_told()
    {
        Ask("删除？", "", "删除", "保留");
        bench.Press(Key.Escape);
        // This alert brings no title, captions or refusal of its own. Anything left from the first
        // would show in the texts, or as a second "no" after Escape.
        UIManager.ShowAlertModule(true, "没有网络。", () => heard.Add("again"));
        bench.Viewer.Frames(2);
        Assert.Equal("没有网络。|取消|确定", bench.Texts);
        bench.Press(Key.Escape);
        Assert.Equal(["no"], heard);
    }

    [Fact]
    public void A_short_message_closes_itself_and_no_question_that_follows_it()
    {
        UIManager.ShowAlertModule(true, "书签已保存");
        bench.Viewer.Frames(2);
        Assert.Equal("书签已保存", bench.Texts);
        // Two frames and 1.9 seconds make about 1.93 seconds, and the message is still up. The
        // question then opens before the message has closed, and the 3 seconds that follow must
        // not take it away.
        bench.Viewer.Frames(1, 1.9);
        Assert.Equal("书签已保存", bench.Texts);
        Ask("离开？", "", null, null);
        bench.Viewer.Frames(3, 1);
        Assert.Equal("离开？|取消|确定", bench.Texts);

        bench.Press(Key.Escape);
        bench.Viewer.Context.Neighbours.Ui.ShowAlert("没有这个视图。");
        bench.Viewer.Frames(3, 1);
        Assert.Equal("", bench.Texts);
    }

    [Fact]
    public void The_tap_that_closes_an_alert_picks_nothing_and_the_next_alert_is_as_safe()
    {
        Ask("离开？", "", null, null);
        bench.Press(Key.Escape);
        // Drops the "no" that Escape has just given, so that the list holds only picks.
        heard.Clear();
        bench.Viewer.Frames(1, 0.3);
        Tap();
        Ask("离开？", "", null, null);
        // By now about 0.7 seconds have passed since the first alert closed. If the end of its
        // shield came due in this time, it must not uncover the second alert.
        bench.Viewer.Frames(1, 0.3);
        Tap();
        Assert.Empty(heard);

        bench.Press(Key.Escape);
        heard.Clear();
        // After 1.2 seconds the same tap does pick, which proves that the empty list above was due
        // to the shield and not to the place tapped.
        bench.Viewer.Frames(2, 0.6);
        Tap();
        Assert.Equal(["pick"], heard);
    }

    [Fact]
    public void An_answer_may_ask_the_next_question_and_alerts_lie_above_later_modules()
    {
        bench.WritePanels<ModuleTests.Notes>("NotesH");
        // The second question opens inside the first one's answer, so closing the first must not
        // take the second with it.
        UIManager.ShowAlertModule(true, "一", "", () => Ask("二", "", null, null), null);
        bench.Viewer.Frames(2);
        bench.Click("Confire");
        Assert.StartsWith("二", bench.Texts);
        UIManager.ShowModule("NotesH");
        bench.Viewer.Frames(2);
        Assert.True(UIManager.GetModule("TipDialogPanelH")!.GetPanel()!.depth > UIManager.GetModule("NotesH")!.GetPanel()!.depth);
    }

    [Fact]
    public void A_toast_stays_for_its_time_and_the_next_one_takes_its_place()
    {
        var toast = ToastController.Instance;
        toast.DisplayMessage("一", 2);
        // The first toast would end at 2 seconds. The second starts at 1.5 and is read at 3, so it
        // outlives the first one's end; one more second brings it to 2.5, past its own time.
        bench.Viewer.Frames(15, 0.1);
        toast.DisplayMessage("二", 2, ToastKind.Done);
        bench.Viewer.Frames(15, 0.1);
        Assert.Equal("二", bench.Texts);
        bench.Viewer.Frames(10, 0.1);
        Assert.Equal("", bench.Texts);
        bench.Viewer.Context.Neighbours.Ui.CreatToast("三", 1);
        Assert.Equal("三", bench.Texts);
    }

    [Fact]
    public void A_toast_leaves_an_open_dialog_free()
    {
        var usual = TopOf("一");
        Ask("删除？", "", "删除", null);
        Assert.True(TopOf("二") > usual);
        bench.Press(Key.Escape);
        Assert.Equal(usual, TopOf("三"));

        float TopOf(string message)
        {
            // Nine seconds keep the toast up while one second of frames lets it settle before it
            // is measured.
            ToastController.Instance.DisplayMessage(message, 9);
            bench.Viewer.Frames(10, 0.1);
            return ToastController.Instance.Entity.Children[0].Get<PanelRect>()!.Node.ToRoot(Vector2.Zero).Y;
        }
    }

    [Fact]
    public void A_tip_is_ended_by_its_button_or_by_going_home_and_then_goes_on()
    {
        foreach (var goHome in new[] { false, true })
        {
            Osmer.Module.UserTipPanelController.Instance.ShowPanel("单击模型", null, () => heard.Add("next"));
            bench.Viewer.Frames(2);
            Assert.StartsWith("单击模型", bench.Texts);
            if (goHome) SystemManager.DispatchGameHome();
            else bench.Click("Confire");
            // The tip has ended already, so this second call must not make it go on again: one
            // "next" for each round.
            SystemManager.DispatchGameHome();
            Assert.Equal("", bench.Texts);
        }
        Assert.Equal(["next", "next"], heard);
    }

    private void Ask(string title, string text, string? yes, string? no)
    {
        UIManager.ShowAlertModule(true, text, title, yes, no, () => heard.Add("yes"), () => heard.Add("no"));
        bench.Viewer.Frames(2);
    }

    /// <summary>Taps beside the alert.</summary>
    private void Tap()
    {
        var input = bench.Viewer.World.Input;
        input.TouchDown(1, new(20, 20));
        bench.Viewer.Frames(2);
        input.TouchUp(1, new(20, 20));
        bench.Viewer.Frames(2);
    }
}
