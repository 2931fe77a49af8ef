namespace Osmer.Ui;

/// <summary>Lets a program hear what pointers do to any object of a panel.</summary>
public class PanelPointer : PanelPart
{
    public Listeners OnEnter => Node.OnEnter;

    public Listeners OnExit => Node.OnExit;

    public Listeners OnClick => Node.OnClick;

    public Listeners OnDrag => Node.OnDragMove;

    public Listeners OnDragEnd => Node.OnDragEnd;
}
