namespace Osmer.Ui;

/// <summary>Lets a program hear what pointers do to any object of a panel.</summary>
public class PanelPointer : PanelPart
{
    public Listeners OnEnter => Node.OnEnter;

    public Listeners OnExit => Node.OnExit;

    public Listeners OnDown => Node.OnPress;

    public Listeners OnUp => Node.OnRelease;

    public Listeners OnClick => Node.OnClick;

    public Listeners OnDragBegin => Node.OnDragStart;

    public Listeners OnDrag => Node.OnDragMove;

    public Listeners OnDragEnd => Node.OnDragEnd;
}
