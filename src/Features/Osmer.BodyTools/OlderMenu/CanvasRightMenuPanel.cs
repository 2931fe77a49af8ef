namespace Osmer.BodyTools;

/// <summary>A module around the menu of body systems; it passes the menu's plus and minus on to whoever has registered.</summary>
public sealed class CanvasRightMenuPanel : Viewer.Ui.BasePanel
{
    private Action<RightMenuData>? Add, Reduce;

    [Offered]
    public void RegistAction(Action<RightMenuData>? add, Action<RightMenuData>? reduce) => (Add, Reduce) = (add, reduce);

    [Offered]
    public void AddProcess(RightMenuData data) => Add?.Invoke(data);

    [Offered]
    public void ReduceProcess(RightMenuData data) => Reduce?.Invoke(data);
}
