namespace Osmer.Module;

/// <summary>The alert of the courseware player; its cross gives neither answer.</summary>
public sealed class PPTTipDialogPanel : TipDialogPanel
{
    protected override void OnCrossClicked() => OnClose();
}
