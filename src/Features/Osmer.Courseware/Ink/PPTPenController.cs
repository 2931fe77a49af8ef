using Osmer.Ui;
using Osmer.Viewer.Pens;

namespace Osmer.Courseware;

/// <summary>The switch of the line pen in the touch menu. The right-key panel works the same pen, and keeps its state for both.</summary>
public sealed class PPTPenController
{
    private readonly UiButton PaintPenUI;

    public PPTPenController(UiButton toggle, Action closeOperaPanel)
    {
        PaintPenUI = toggle;
        toggle.OnClick.Add(() =>
        {
            RKeyPanelCtrl.Instance.TogglePen(PenMode.print);
            if (IsPenOn) closeOperaPanel();
            Refresh();
        });
    }

    public static bool IsPenOn => RKeyPanelCtrl.Instance.OpenPen == PenMode.print;

    public void Refresh() => PaintPenUI.Selected = IsPenOn;
}
