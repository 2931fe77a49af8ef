namespace Osmer.Ui;

/// <summary>Lets a program hear of clicks on any object of a panel.</summary>
public class PanelPointer : PanelPart
{
    public Listeners OnClick => Node.OnClick;
}
