using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.Acupuncture;

/// <summary>The bar of a view without a scene, with buttons of its own that hide and fade the selected parts.</summary>
public sealed class KWTMBottomManager : KWTMBottomBar
{
    private const int Hide = 0, Fade = 1, Neither = -1;

    /// <summary>What the two buttons hid or faded: the selection may have ended since.</summary>
    private readonly HashSet<Model> changed = [];

    private UiButton HideSeleteBtn = null!, AlphaSeleteBtn = null!;

    public bool HideSeleteBtnState => changed.Any(IsHidden);

    public bool AlphaSeleteBtnState => changed.Any(IsFaded);

    public int hideAndAlphaIndex { get; private set; } = Neither;

    private static List<Model> Selected => ModelControll.instance?.selection_scene_model_name ?? [];

    public static void ExitJmProduct() => AcuController.Instance?.ClickModelLibBack();

    /// <summary>What happens after somebody has confirmed that he leaves the meridians, in this view and all later ones.</summary>
    [Offered]
    public static void SetExitJMProductEvent(Action action) => ListeningBar.Current.ExitProduct = action;

    public static void handerKWTMKAYABottomStateTrue() => AcuController.Instance?.closeWin();

    /// <summary>Asks whether to leave the meridians.</summary>
    public void showConfirm() => WayOut.MakeQuestion(() => ListeningBar.Current.ExitProduct(), null).Ask(IsHorizontal);

    /// <summary>The marked button again takes its mark away.</summary>
    public override void selectUI(int index) => Mark(index == hideAndAlphaIndex ? Neither : index);

    public override bool handleHideSelectBtnState()
    {
        var any = HideSeleteBtnState || AlphaSeleteBtnState;
        GiveBack(IsHidden);
        GiveBack(IsFaded);
        ForgetHideAndFade();
        return any;
    }

    /// <summary>Whoever switches parts off knows himself when they come back.</summary>
    public void Forget(IReadOnlyCollection<string> parts) => changed.RemoveWhere(part => part.IsGone() || parts.Contains(part.Entity.Name));

    internal override void ForgetHideAndFade()
    {
        changed.Clear();
        Mark(Neither);
    }

    internal override void NoteHideAndFade() => changed.UnionWith(Selected.Where(part => IsHidden(part) || IsSelectedFaded(part)));

    /// <summary>The two buttons are grey while they would do nothing. Without a selection they tell what they have done, and take it back.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        var hasSelection = Selected.Count > 0;
        var (isHiding, isFading) = hasSelection ? (Selected.Exists(IsHidden), Selected.Exists(IsSelectedFaded)) : (HideSeleteBtnState, AlphaSeleteBtnState);
        Mark(isHiding ? Hide : isFading ? Fade : Neither);
        (HideSeleteBtn.Enabled, AlphaSeleteBtn.Enabled) = (hasSelection || isHiding, hasSelection || isFading);
        // Only the meridians have tools at the right edge.
        Parts.Require<UiComponent>("Strip").GetController("Edge")?.SelectedIndex = UIFunction.instance?.canvasKWTMEntity is null ? 1 : 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Entity.AddComponent<WaitsBehindScenes>();
        (HideSeleteBtn, AlphaSeleteBtn) = (Parts.Require<UiButton>(nameof(HideSeleteBtn)), Parts.Require<UiButton>(nameof(AlphaSeleteBtn)));
        (HideSeleteBtn.Visible, AlphaSeleteBtn.Visible) = (true, true);
        HideSeleteBtn.OnClick.Add(() => Press(Hide, IsHidden, toolbar => toolbar.hide()));
        AlphaSeleteBtn.OnClick.Add(() => Press(Fade, IsFaded, toolbar => toolbar.fade()));
    }

    private static bool IsHidden(Model part) => !part.IsGone() && !part.isActive;

    private static bool IsFaded(Model part) => !part.IsGone() && part is { isActive: true, isTranslucent: true };

    private static bool IsSelectedFaded(Model part) => !part.IsGone() && (part.isTranslucent || part.IsMixed);

    private void Press(int button, Func<Model, bool> isChanged, Action<UIFunction> change)
    {
        if (Selected.Count == 0)
        {
            GiveBack(isChanged);
            return;
        }

        selectUI(button);
        changed.UnionWith(Selected);
        if (UIFunction.instance is { } toolbar) change(toolbar);
    }

    private void GiveBack(Func<Model, bool> isChanged)
    {
        foreach (var part in changed.Where(isChanged).ToList())
        {
            ModelControll.instance?.SetSingleModelVisible(part, true);
            if (Selected.Contains(part)) part.BecomeHight();
            else part.BecomeNormal();
        }
    }

    private void Mark(int index)
    {
        hideAndAlphaIndex = index;
        (HideSeleteBtn.Selected, AlphaSeleteBtn.Selected) = (index == Hide, index == Fade);
    }
}
