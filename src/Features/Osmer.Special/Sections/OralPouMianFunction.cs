/*
 * Offers a button for each plane and sends the matching command to the body view when one is
 * pressed. The table Planes ties button, plane and command together, and the button array is built
 * from it in the same order. UiInstance makes the buttons, greys those without a section and marks
 * the plane already shown; later clicks move the mark.
 */
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The buttons of the three planes; one that the structure has no section for is grey.</summary>
public sealed class OralPouMianFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int Order = 30;

    private static readonly (string Button, string Plane, SceneMessageCMD Command)[] Planes =
    [
        ("GZM", res_oral_poumian.Coronal, SceneMessageCMD.OralPouMianSwitchToGuanZhuang),
        ("SZM", res_oral_poumian.Sagittal, SceneMessageCMD.OralPouMianSwitchToShiZhuang),
        ("HDM", res_oral_poumian.Transverse, SceneMessageCMD.OralPouMianSwitchToHengDuan),
    ];

    private string PackageName = "";
    private UIGcomponentAgent CurrentGcomponent = null!;
    /// <summary>
    /// Empty until UiInstance, so marking before then does nothing.
    /// </summary>
    private UiButton[] button = [];

    public override void Init() => PackageName = "OralPouMian";

    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = UiManager.CreateGcomponentAgent(this, PackageName, isHorizontal ? "OralPouMian_H" : "OralPouMian_V", true, UIDisplayArea.Null, Order, AnchorPoint.Null);
        button = Array.ConvertAll(Planes, plane =>
        {
            var bound = CurrentGcomponent.BindButton(CurrentGcomponent.TargetPanel, plane.Button, BtnOnClick);
            // In a view of another kind the left side is null, so the comparison is false and the
            // button is grey.
            bound.Enabled = (ModelView as OralPouMianModelView)?.GetOralPouMianList().Exists(row => row.model_type == plane.Plane) == true;
            return bound;
        });
        Mark((ModelView as OralPouMianModelView)?.Plane);
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public void SetBtnColor(UiObject btn)
    {
        // Compares the objects themselves; one that isn't among these buttons turns them all off.
        foreach (var each in button) each.Selected = each == btn;
    }

    internal void Mark(string? wanted)
    {
        // Pairs by position, which holds because the array was converted from Planes. A null plane
        // leaves no button selected.
        foreach (var (each, plane) in button.Zip(Planes)) each.Selected = plane.Plane == wanted;
    }

    private void BtnOnClick(UiEvent context)
    {
        // First would throw for an unknown name, so a button bound to this handler needs its row
        // in Planes.
        var (_, plane, command) = Planes.First(plane => plane.Button == context.Sender.Name);
        EngineLog.Write(plane);
        SendMessageInModelView(FunctionID.ModelView_Anatomy, command);
        SetBtnColor(context.Sender);
    }
}
