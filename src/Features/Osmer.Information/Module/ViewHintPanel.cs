using System.Numerics;
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Names a view and says what its colours or markers mean. It takes no pointers, and gives way to whatever opens at its edge.</summary>
public sealed class ViewHintPanel : BasePanel
{
    private static readonly Vector2 Margins = new(40f, 24f);

    private UiObject hint = null!;

    public override void Init(object? obj, bool isResume)
    {
        if (obj is not ViewHintFunction view) return;
        if (Entity.FindDeep("Name")?.Get<PanelText>() is { } name) hint.Say(() => name.Text = view.ModelView.GetNounName());
        var meaning = Entity.FindDeep("Meaning")!.Get<PanelText>()!;
        PanelRect.Of(meaning.Entity).Node.Say(() => meaning.Text = Tell.Text(view.Text));
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        SetCanvasCameraMode(PanelSpace.Camera, -1);
        hint = PanelRect.Of(Entity.Find("Hint")!).Node;
    }

    protected override void OnLateUpdate()
    {
        var ui = UIManager.Ui;
        // Beside a panel that tells of a selected structure it would only disturb. A phone has its panels at the foot, and beside the body no room but above the tools.
        var place = ui.Room.FindPlace(hint.Size, Margins, isLeft: true, isHigh: true, keepsHeight: ui.IsPortrait);
        var isFree = place is { } free && (ui.IsPortrait || free.X <= ui.Room.Safe.X + Margins.X);
        // It would shine through the dimmed ground of a dialog.
        hint.Alpha = isFree && ui.Layers.Modal is null ? 1f : 0f;
        if (isFree) hint.Position = hint.Parent!.FromRoot(new(place!.Value.X, place.Value.Y));
    }
}
