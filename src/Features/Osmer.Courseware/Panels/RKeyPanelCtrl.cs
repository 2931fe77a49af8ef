namespace Osmer.Courseware;

/// <summary>Passes the player's wish to close the pens on to whoever has opened them.</summary>
public sealed class RKeyPanelCtrl
{
    public event Action? ClosePanelEvent;

    public static RKeyPanelCtrl Instance => ViewerContext.Current.Shared<RKeyPanelCtrl>();

    public void ClosePen() => Guard.Raise(ClosePanelEvent, "closing the pens");
}
