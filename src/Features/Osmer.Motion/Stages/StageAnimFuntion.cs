using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The bar of a movement in stages: marks on the slider where one ends and the next begins, the name of the present one, and the loop.</summary>
public sealed class StageAnimFuntion(PhasesAnimationModelView view, FunctionID fid, bool defaultEventActive) : SliderBarFunction(view, fid, defaultEventActive)
{
    private const string StageSpan = "ui://86ny70nycl7n1l";

    private UiText? StageText;
    private UiButton loop = null!;

    public override object? Kept
    {
        get => loop.Selected;
        set
        {
            if (value is bool isOn && isOn != loop.Selected) loop.Click();
        }
    }

    public override void UiInstance(bool isHorizontal)
    {
        base.UiInstance(isHorizontal);
        gComponent.Require<UiComponent>("n34").Visible = false;
        StageText = gComponent.GetChild<UiText>("n31");
        loop = gComponent.Require<UiButton>("n16");
        loop.Selected = view.loop;
        loop.OnChanged.Set(() =>
        {
            EngineLog.Write(loop.Selected ? "开启循环" : "关闭循环");
            view.SetLoopState(loop.Selected);
        });
        InitIcon();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.UnChooseAnimationStage) view.ResetPlay();
    }

    protected override void Show(MotionProgress progress) => StageText?.Text = progress.Name;

    protected override void BackBtn() => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);

    /// <summary>The whole movement plays again, so the menu must let its stage go.</summary>
    protected override void ResetBtn()
    {
        base.ResetBtn();
        SendMessageInModelView(FunctionID.AnimLeftMenu, SceneMessageCMD.UnChooseAnimationStage);
    }

    /// <summary>The stages share the track by their length, so the marks at their ends keep their places when the window changes.</summary>
    private void InitIcon()
    {
        var (marks, ratios) = (gComponent.Require<UiComponent>("marks"), view.GetPhaseTimeRatios());
        foreach (var (index, ratio) in ratios.Index())
        {
            var span = UIManager.Ui.Packages.Create(StageSpan);
            span.Grow = ratio;
            span.Require<UiShape>("mark").Visible = index < ratios.Length - 1;
            marks.AddChild(span);
        }
    }
}
