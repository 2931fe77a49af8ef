using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.Acupuncture;

/// <summary>The bar of a view without a scene, with buttons of its own that hide and fade the selected parts.</summary>
public sealed class KWTMBottomManager : KWTMBottomBar
{
    private const int Hide = 0, Fade = 1, Neither = -1;

    private UiButton HideSeleteBtn = null!, AlphaSeleteBtn = null!;
    private Action _exitJmProductAction = ExitJmProduct;

    public bool HideSeleteBtnState { get; private set; }

    public bool AlphaSeleteBtnState { get; private set; }

    public int hideAndAlphaIndex { get; private set; } = Neither;

    public static void ExitJmProduct() => AcuController.Instance?.ClickModelLibBack();

    public static void SetExitJMProductEvent(Action action) => ListeningBar.Current.Instance?._exitJmProductAction = action;

    public static void handerKWTMKAYABottomStateTrue() => AcuController.Instance?.closeWin();

    /// <summary>Asks whether to leave the meridians.</summary>
    public void showConfirm() => WayOut.MakeQuestion(() => _exitJmProductAction(), null).Ask(IsHorizontal);

    /// <summary>The marked button again takes its mark away.</summary>
    public override void selectUI(int index)
    {
        hideAndAlphaIndex = index == hideAndAlphaIndex ? Neither : index;
        (HideSeleteBtn.Selected, AlphaSeleteBtn.Selected) = (hideAndAlphaIndex == Hide, hideAndAlphaIndex == Fade);
    }

    public override bool handleHideSelectBtnState()
    {
        var (wasHidden, wasFaded) = (HideSeleteBtnState, AlphaSeleteBtnState);
        ForgetHideAndFade();
        if (wasHidden) UIFunction.instance?.hide();
        if (wasFaded) UIFunction.instance?.fade();
        return wasHidden || wasFaded;
    }

    internal override void ForgetHideAndFade()
    {
        (HideSeleteBtnState, AlphaSeleteBtnState) = (false, false);
        selectUI(Neither);
    }

    /// <summary>The two buttons are grey while they would do nothing.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        HideSeleteBtn.Enabled = AlphaSeleteBtn.Enabled = hideAndAlphaIndex != Neither || ModelControll.instance is { selection_scene_model_name.Count: > 0 };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Entity.AddComponent<WaitsBehindScenes>();
        (HideSeleteBtn, AlphaSeleteBtn) = (Parts.Require<UiButton>(nameof(HideSeleteBtn)), Parts.Require<UiButton>(nameof(AlphaSeleteBtn)));
        (HideSeleteBtn.Visible, AlphaSeleteBtn.Visible) = (true, true);
        HideSeleteBtn.OnClick.Add(() =>
        {
            selectUI(Hide);
            HideSeleteBtnState = HideSeleteBtn.Selected;
            UIFunction.instance?.hide();
        });
        AlphaSeleteBtn.OnClick.Add(() =>
        {
            selectUI(Fade);
            AlphaSeleteBtnState = AlphaSeleteBtn.Selected;
            UIFunction.instance?.fade();
        });
    }
}
