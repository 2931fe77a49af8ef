/*
 * Shows a bar with a back button, a pen switch and a brush button, and passes their taps on as
 * messages to the exit function and the pen function of the same view. Init sets the package name
 * that UiInstance needs to create the panel, and UiInstanceAfter then binds the buttons that the
 * other methods use. isShowTeach holds the state of the pens, and TeachFunction flips it together
 * with the look of the buttons.
 */
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Leaving;

/// <summary>The small bar of a scene that lies over a view: the way back and, where the view has pens, their switch and their brush.</summary>
public class TeachSubSceneFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, int order) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int FirstPenText = 9;

    /// <summary>Light pen, line pen, 3D pen.</summary>
    private static readonly string[] IconURL = ["light-pen", "pen", "pen-3d"];

    protected string PackageName = "";
    protected bool isHorizontal;
    protected UiButton brushBtn = null!;
    protected UiButton teachBtn = null!;

    /// <summary>The portrait layout has its way back elsewhere.</summary>
    public bool isHideBackBtn { get; set; }

    public bool isShowTeach { get; private set; }

    /// <summary>Whether the pens are on.</summary>
    public override object? Kept
    {
        get => isShowTeach;
        set
        {
            // Restoring only switches on: a kept false changes nothing, and a view without a pen
            // switch ignores a kept true. The buttons must be bound by then.
            if (value is true && !isShowTeach && teachBtn.Visible) TeachFunction();
        }
    }

    protected UIGcomponentAgent CurrentGcomponent { get; set; } = null!;

    protected int Order => order;

    public override void Init() => PackageName = "firstPage";

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        // The order passed to the constructor counts only in the portrait layout; the landscape
        // bar takes the fixed place of the way out.
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "Teach_H", true, UIDisplayArea.Right, SortOrder.WayOut, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "Teach", true, UIDisplayArea.Left, order, AnchorPoint.UP_Left);
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        var back = CurrentGcomponent.BindButton("back", BackBtnAction);
        teachBtn = CurrentGcomponent.BindButton("teach", TeachFunction);
        brushBtn = CurrentGcomponent.BindButton("brush", ShowBrushPanel);
        // A view without a pen function gets no switch, and the hidden switch also makes Kept and
        // ReceiveMessage leave the pens alone.
        teachBtn.Visible = ModelView.Functions.Exists(function => function.Id == FunctionID.Teach);
        brushBtn.Visible = false;
        ReceiveColorMessages(0);
        if (isHorizontal || !isHideBackBtn) return;
        CurrentGcomponent.TargetPanel.GetController("backActive")?.SelectedIndex = 1;
        // No ground without a button on it.
        back.Parent!.Visible = teachBtn.Visible;
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    [Offered]
    public void RefreshUI() => UiDisplay(true);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        // TeachFunction toggles, so each command is paired with the state in which it has an
        // effect: PressPenButton only switches on, PPTWindowRecovery only off.
        if ((cmd, isShowTeach) is (SceneMessageCMD.PressPenButton, false) or (SceneMessageCMD.PPTWindowRecovery, true) && teachBtn.Visible) TeachFunction();
        if (para is not int index) return;
        if (cmd == SceneMessageCMD.ChangeBurshIcon) ReceiveBrushIconMessages(index);
        else if (cmd == SceneMessageCMD.ChangeColor) ReceiveColorMessages(index);
    }

    /// <summary>
    /// Sends no messages, unlike switching off through TeachFunction, so the pen function isn't
    /// told from here.
    /// </summary>
    public override void Reset() => teachBtn.Selected = brushBtn.Visible = isShowTeach = false;

    public virtual void BackBtnAction() => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);

    public void TeachFunction()
    {
        isShowTeach = !isShowTeach;
        teachBtn.Selected = brushBtn.Visible = isShowTeach;
        if (isShowTeach)
        {
            TellPanel(null);
            return;
        }
        SendMessageInModelView(FunctionID.All, SceneMessageCMD.CloseTeach);
        TellPanel(false);
    }

    public void ShowBrushPanel() => TellPanel(true);

    public void ReceiveBrushIconMessages(int index)
    {
        // An index outside the three pens leaves icon and title as they are. Index 2 gives pen-3d
        // and text 9 + 2 = 11.
        if (index < 0 || index >= IconURL.Length) return;
        brushBtn.Icon = IconURL[index];
        brushBtn.Say(() => brushBtn.Title = MultiLanguageSystem.Instance.GetTxtContent(FirstPenText + index));
    }

    public void ReceiveColorMessages(int index) => BrushColours.Tint(brushBtn, index);

    /// <summary>
    /// The panel hears null when the pens go on, true at a tap on the brush and false when the pens
    /// go off.
    /// </summary>
    private void TellPanel(bool? isShown) => ModelView.SendMessageInModelView(ModelView.Id, FunctionID.Teach, SceneMessageCMD.ShowTeachPanel, isShown);
}
