/*
 * Checks the short notices: the tip dialog, tips and toasts, the tips of the cut and split modes,
 * and the loading overlay. They are reached through shared instances or static methods, and the
 * tests let time pass with Wait in steps of 0.05 seconds, then compare the texts left on the
 * screen.
 */
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;
using static Osmer.Viewer.Ui.TipDialog.TipDialogType;

namespace Osmer.Viewer.Tests.Ui;

public sealed class NoticeTests : IDisposable
{
    private readonly InterfaceFixture bench = new();

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Delete opens a dialog of its own while the first is closing. The closing must not take the
    /// new one along, and the double showing must not run the action twice, so the text counts one
    /// deletion.
    /// </summary>
    [Fact]
    public void A_dialog_shown_twice_acts_once_and_the_question_that_its_action_asks_stays()
    {
        var (dialog, deleted) = (TipDialog.Instance, 0);
        void Delete() => dialog.ShowTipDialog(Confirm, "完成", $"删了{++deleted}次", "好", "", null, null);
        for (var i = 0; i < 2; i++)
        {
            dialog.ShowTipDialog(ConfirmAndCancel, "提示", "删除？", "删除", "保留", Delete, null);
            Wait(0.3);
        }
        dialog.DescriptionStr = "真的删除？";
        Wait(0.3);
        Assert.Equal("提示|真的删除？|保留|删除", bench.Texts);
        bench.Click("Confire");
        Wait(0.5);
        Assert.Equal("完成|删了1次|好", bench.Texts);
        bench.Click("Confire");
        Wait(0.5);
        Assert.Equal("", bench.Texts);
    }

    /// <summary>
    /// The second tip lasts 2 seconds, but 1.5 are already used up by the first, so it is gone 0.9
    /// seconds later; with a fresh count it would still be there.
    /// </summary>
    [Fact]
    public void A_second_tip_takes_over_the_time_that_has_run_and_tip_and_toast_take_turns()
    {
        TipDialog.Instance.ShowTipToast("一", 5);
        Wait(1.5);
        TipDialog.Instance.ShowTipToast("二", 2);
        Assert.Equal("二", bench.Texts);
        Wait(0.9);
        Assert.Equal("", bench.Texts);

        ToastManager.Instance.CreatToast("三", 2);
        TipDialog.Instance.ShowTipToast("四", 2);
        Wait(1.5);
        Assert.Equal("四", bench.Texts);
        ToastManager.Instance.CreatToast("五", 2);
        // Forbidding stops new toasts only: the sixth text never appears and the fifth stays.
        ToastManager.Instance.isForbid = true;
        ToastManager.Instance.CreatToast("六", 2);
        Assert.Equal("五", bench.Texts);
    }

    /// <summary>
    /// Switching off a mode removes that mode's tip only, so ending the split leaves the words of
    /// the cut.
    /// </summary>
    [Fact]
    public void The_tip_of_a_mode_goes_with_it_and_other_words_stay()
    {
        UIFunction.ShowCutTip(true);
        var tip = bench.Texts;
        UIFunction.ShowSplitTip(false);
        Assert.Equal(tip, bench.Texts);
        UIFunction.ShowCutTip(false);
        Assert.Equal((true, ""), (tip.Length > 0, bench.Texts));

        // A host opens another view meanwhile.
        UIFunction.ShowSplitTip(true);
        Assert.NotEqual("", bench.Texts);
        bench.Scenes.Add("A", AddScentType.Overlay);
        Wait(0.5);
        Assert.Equal("", bench.Texts);
    }

    /// <summary>
    /// The second toast comes 0.3 seconds after the first and is dropped; the third, 0.6 seconds
    /// after it, is taken. Sorted from the top down, the older one stands higher.
    /// </summary>
    [Fact]
    public void Toasts_stack_upwards_unless_they_come_too_fast_and_fade_away()
    {
        foreach (var text in (string[])["一", "二", "三"])
        {
            ToastManager.Instance.CreateInstanceToast(text, 2);
            Wait(0.3);
        }
        Wait(0.3);
        Assert.Equal(["一", "三"], bench.Shown<UiText>().OrderBy(text => text.ToRoot(default).Y).Select(text => text.Text));
        Wait(2.5);
        Assert.Equal(("", 0), (bench.Texts, ToastManager.Instance.ToastList.Count));
    }

    /// <summary>
    /// Showing is not counted: one call with false ends the overlay after two with true.
    /// </summary>
    [Fact]
    public void The_overlay_shows_its_last_text_and_goes()
    {
        LoadingManager.Instance.Loading(true, "一");
        LoadingManager.Instance.Loading(true, "加载中...");
        Assert.Equal("加载中...", bench.Texts);
        Assert.Contains(bench.Shown<UiObject>(), node => node.Blocks && node.Size == bench.Ui.Size);
        LoadingManager.Instance.Loading(false, "加载中...");
        Assert.Equal("", bench.Texts);
    }

    /// <summary>
    /// Rounds before the cast, which would otherwise cut a product lying just under a whole number
    /// and lose a frame. 0.3 seconds make 6 frames.
    /// </summary>
    private void Wait(double seconds) => bench.Viewer.Frames((int)Math.Round(seconds * 20), 0.05);
}
