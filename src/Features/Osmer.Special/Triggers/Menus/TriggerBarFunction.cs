/*
 * Lays out the bar for either orientation and then attaches the simple mode to it. UiInstance has
 * to come first, since UiInstanceAfter works on the CurrentGcomponent it creates. Subclasses
 * supply the component name and may add buttons.
 */
using Osmer.Viewer.Leaving;

namespace Osmer.Special;

/// <summary>The bar of a scene of trigger points: back, the pens, and a simple mode that puts all other panels aside.</summary>
public abstract class TriggerBarFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, string component)
    : TeachSubSceneFunction(mv, fid, defaultEventActive, order: 30)
{
    private const int PageOrder = 10;

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        // The horizontal layout is a component of its own: "CFD_L" becomes "CFD_L_H", placed right
        // instead of left.
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, component + "_H", true, UIDisplayArea.Right, PageOrder + 1, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, component, true, UIDisplayArea.Left, PageOrder, AnchorPoint.UP_Left);
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        var bar = CurrentGcomponent.TargetPanel;
        var simple = bar.RequireController("simple");
        // Index 0 brings the panels back and any other index hides them; both calls pass the bar's
        // own name.
        simple.OnChanged.Add(() =>
        {
            if (simple.SelectedIndex == 0) UiManager.ShowAllPanel(bar.Name);
            else UiManager.HideAllPanel(bar.Name);
        });
    }
}
