/*
 * Links the slider and the play button with the timeline of the view. Messages bring the progress
 * and the play state in, and the handlers of the controls send the user's wishes to View. The
 * slider runs from 0 to 100 while the view counts in shares from 0 to 1, so values are converted
 * on the way in and out. Subclasses say how to show the rest of the progress and how to leave the
 * scene; the controls exist only after UiInstance.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The bar below a movement and its details: slider, play and pause, and the way back to the beginning and out of the scene.</summary>
public abstract class SliderBarFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const float Percent = 100;
    private const int Order = 20;

    private UIGcomponentAgent Slidebar = null!;
    private UiSlider gSlider = null!;
    private UiButton gButton = null!;

    protected UiComponent gComponent => Slidebar.TargetPanel;

    /// <summary>
    /// Null for a view of another kind; the calls to it are then skipped and the button shows that
    /// nothing plays.
    /// </summary>
    protected BaseAnimModelView? View => ModelView as BaseAnimModelView;

    /// <summary>
    /// A slider at 25 gives 0.25.
    /// </summary>
    public float GetProgress() => gSlider.Value / Percent;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        Slidebar = UiManager.CreateGcomponentAgent(
            this, "AnimSlider", isHorizontal ? "AnimSlider_H" : "AnimSlider_V", true, UIDisplayArea.Null, isHorizontal ? SortOrder.WayOut : Order,
            AnchorPoint.Null);
        (gSlider, gButton) = (gComponent.Require<UiSlider>("n23"), gComponent.Require<UiButton>("n15"));
        gSlider.OnChanged.Set(DragMoveBtn);
        gButton.OnChanged.Set(PlayBtn);
        gComponent.Require<UiButton>("n21").OnClick.Set(ResetBtn);
        // Unlike the controls above, this button may be missing from a layout, and is then passed
        // over.
        gComponent.GetChild<UiButton>("n33")?.OnClick.Set(() =>
        {
            EngineLog.Write("退出场景");
            BackBtn();
        });
    }

    public override void WaitForUIInstanceAndDataLoad() => gButton.Selected = View is { currentPlayState: true };

    public override void UiDisplay(bool visible) => Slidebar.Display(visible);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd, para)
        {
            // The same text moves the slider and goes on to the subclass: a share of 0.4 puts the
            // slider at 40.
            case (SceneMessageCMD.AnimationProgress, string text):
                var progress = MotionProgress.Parse(text);
                gSlider.Value = progress.Share * Percent;
                Show(progress);
                break;
            case (SceneMessageCMD.AnimationState, bool isPlaying):
                gButton.Selected = isPlaying;
                break;
            case (SceneMessageCMD.SliderAnim, bool isOn):
                // A layout without this controller ignores the message.
                gComponent.GetController("SliderAnim")?.SelectedIndex = isOn ? 1 : 0;
                break;
        }
    }

    /// <summary>Shows what the progress says beside its number.</summary>
    protected abstract void Show(MotionProgress progress);

    protected abstract void BackBtn();

    /// <summary>
    /// Sets the slider back itself, so it stands at the beginning even when there is no view to
    /// report progress. An override should call this first, as StageAnimFuntion does.
    /// </summary>
    protected virtual void ResetBtn()
    {
        EngineLog.Write("重置");
        gSlider.Value = 0;
        View?.ResetPlay();
    }

    private void DragMoveBtn()
    {
        // Read before the pause, so that a progress message that arrives meanwhile cannot replace
        // the place the user chose.
        var chosen = GetProgress();
        View?.AnimPause();
        View?.DragAnimProgress(chosen);
    }

    private void PlayBtn()
    {
        EngineLog.Write(gButton.Selected ? "播放" : "暂停");
        // Selected already holds the new state here: on means play from where the slider stands,
        // off means pause.
        if (gButton.Selected) View?.AnimPlay(GetProgress());
        else View?.AnimPause();
        // Without a timeline nothing has begun.
        gButton.Selected = View is { currentPlayState: true };
    }
}
