/*
 * Offers pen, colour and width in three rows of buttons and turns each click into commands for the
 * functions of the model view. UiInstance builds the panel and the rows, so it has to run before
 * Kept, Reset or ReceiveMessage, which use them without a null check. ReceiveMessage shows or
 * hides the panel and hands the whole choice to the pens in one text with OpenTeach. The offered
 * methods work from a toolbar instead, and some of them change the brush button on the agent that
 * the caller passes in. IsPouMian remembers that the pens lie over a section, because
 * EventRegister has to lay or lift that window again later.
 */
using Osmer.Ui;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>The panel on which pen, colour and width are chosen; it passes each choice on as a command.</summary>
public sealed class TeachPanelFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, bool IsContain3DBrush)
    : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int Order = 20;

    /// <summary>Over a section the pens draw everywhere but so many pixels from the screen's edges.</summary>
    private const int SectionMargin = 100;

    /// <summary>
    /// The position of an address is the pen index that ChoosePenMode sends. Both layouts therefore
    /// need the same order, and the pen that only IsContain3DBrush adds has to stay last.
    /// </summary>
    private static readonly string[] ChoosePenModeURL = ["ui://n7q1vs3pr9cu1k", "ui://n7q1vs3pr9cu1j", "ui://n7q1vs3pyczj2h"];
    private static readonly string[] ChoosePenModeURL_H = ["ui://n7q1vs3pyczj2l", "ui://n7q1vs3pyczj2m", "ui://n7q1vs3pyczj2n"];

    private string PackageName = "";
    private UIGcomponentAgent CurrentGcomponent = null!;
    private ChoiceRow modes = null!;
    private ChoiceRow colours = null!;
    private ChoiceRow widths = null!;
    private bool IsPouMian;
    /// <summary>
    /// Flipped by TeachFunction alone; showing or hiding the panel leaves it as it is.
    /// </summary>
    private bool isShowTeach;

    public override object? Kept
    {
        get => (modes.Index, colours.Index, widths.Index, CurrentGcomponent.Active);
        set
        {
            // A value of another shape is ignored, and so is one equal to the present state, which
            // spares the pens a round of commands that change nothing.
            if (value is not (int mode, int colour, int width, bool isOpen) || value.Equals(Kept)) return;
            if (isOpen) CurrentGcomponent.Show();
            modes.Choose(mode);
            colours.Choose(colour);
            widths.Choose(width);
            // The commands are sent here as well as the rows being set, so that pens and toolbar
            // icons follow the restored choice.
            ChoosePenModeClick(mode);
            ChooseColorClick(colour);
            Tell(SceneMessageCMD.ChooseThickness, width);
        }
    }

    /// <summary>
    /// Mode, colour and width as indices, so the second pen with the first colour and the third
    /// width gives "1#0#2".
    /// </summary>
    private string ChosenPen => $"{modes.Index}#{colours.Index}#{widths.Index}";

    public override void Init() => PackageName = "TeachPage";

    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "TeachPanel_H", false, UIDisplayArea.Bottom, Order, AnchorPoint.UP_Right)
            : UiManager.CreateGcomponentAgent(this, PackageName, "TeachPanel_V", false, UIDisplayArea.Center, Order, AnchorPoint.UP_Left);
        var panel = CurrentGcomponent.TargetPanel;
        var PenModelList = panel.Require<UiList>("list");
        // Without the 3D brush, Take(2) leaves out the last address, so index 2 can't be clicked.
        var addresses = (isHorizontal ? ChoosePenModeURL_H : ChoosePenModeURL).Take(IsContain3DBrush ? 3 : 2);
        modes = new ChoiceRow(addresses.Select(address => (UiButton)PenModelList.AddItemFromPool(address)), ChoosePenModeClick);
        colours = new ChoiceRow(Buttons(75, 6), ChooseColorClick).InColours(BrushColours.All);
        widths = new ChoiceRow(Buttons(82, 3), index => Tell(SceneMessageCMD.ChooseThickness, index));
        CurrentGcomponent.BindButton("Clear", Clear);
        panel.Escape = Hide;

        // The buttons are found by consecutive names: Buttons(75, 6) asks for n75 to n80, and
        // Buttons(82, 3) for n82 to n84. Their order gives the index that is sent.
        IEnumerable<UiButton> Buttons(int first, int count) => Enumerable.Range(first, count).Select(number => panel.Require<UiButton>($"n{number}"));
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CancelSelect:
            case SceneMessageCMD.ShowTeachPanel when para is false:
                Hide();
                break;
            // The parameter has three meanings: false was caught above and hides the panel, true
            // shows it and opens the pens, and null opens the pens without showing it.
            case SceneMessageCMD.ShowTeachPanel:
                if (para is true) CurrentGcomponent.Show();
                Tell(SceneMessageCMD.OpenTeach, ChosenPen);
                break;
            case SceneMessageCMD.ShowPouMian or SceneMessageCMD.ClosePouMian:
                PouMianBrash(IsPouMian = cmd == SceneMessageCMD.ShowPouMian);
                // The brush below which it opened goes to another place.
                Hide();
                break;
            // While the model moves, the pens are closed, and the rows keep their choice so that
            // StaticStateModel can open them with the same one.
            case SceneMessageCMD.DynamicModel:
                SendMessageInModelView(FunctionID.TeachPen, SceneMessageCMD.CloseTeach);
                break;
            case SceneMessageCMD.StaticStateModel:
                SendMessageInModelView(FunctionID.TeachPen, SceneMessageCMD.OpenTeach, ChosenPen);
                break;
        }
    }

    public override void EventRegister(bool enable, bool changeActive)
    {
        // The window for pens belongs to the whole screen, so it comes and goes with the scene.
        if (IsPouMian) PouMianBrash(GetScene().State is not (OsmerSceneState.Back or OsmerSceneState.Exit));
    }

    public override void Reset()
    {
        Hide();
        foreach (var row in new[] { modes, colours, widths }) row.Choose(0);
        Tell(SceneMessageCMD.ChangeBurshIcon, 0);
        Tell(SceneMessageCMD.ChangeColor, 0);
    }

    public void Clear() => Tell(SceneMessageCMD.ClearPenHandwriting);

    /// <summary>Switches the pens on or off for a toolbar that the caller has.</summary>
    [Offered]
    public void TeachFunction(UIGcomponentAgent agent)
    {
        BrushOf(agent).Visible = isShowTeach = !isShowTeach;
        if (!isShowTeach) Tell(SceneMessageCMD.CloseTeach);
        // Null opens the pens but leaves the panel shut; false makes ReceiveMessage hide it.
        SendMessageInModelView(Id, SceneMessageCMD.ShowTeachPanel, isShowTeach ? null : false);
    }

    [Offered]
    public void ShowBrushPanel() => SendMessageInModelView(Id, SceneMessageCMD.ShowTeachPanel, true);

    [Offered]
    public static void ReceiveBrushIconMessages(int index, UIGcomponentAgent agent)
    {
        // An index outside 0 to 2, or a button without that controller, leaves the icon unchanged.
        if (index is >= 0 and <= 2) BrushOf(agent).GetController("BrushType")?.SelectedIndex = index;
    }

    [Offered]
    public static void ReceiveColorMessages(int index, UIGcomponentAgent agent) => BrushColours.Tint(BrushOf(agent), index);

    private static UiButton BrushOf(UIGcomponentAgent agent) => agent.TargetPanel.Require<UiButton>("brush");

    /// <summary>
    /// The window with its margin and the ink above the panels belong together, so they are
    /// switched in one place.
    /// </summary>
    private static void PouMianBrash(bool b)
    {
        EventController.Instance.SetSpecialWindowForPenDraw(b, SectionMargin);
        PenInk.Current.LayOverPanels(b);
    }

    private void Hide() => CurrentGcomponent.Hide();

    /// <summary>
    /// A choice needs two commands, one that sets the pen and one for the icon that shows it; Reset
    /// sends the icon's alone.
    /// </summary>
    private void ChoosePenModeClick(int index)
    {
        Tell(SceneMessageCMD.ChoosePenMode, index);
        Tell(SceneMessageCMD.ChangeBurshIcon, index);
    }

    private void ChooseColorClick(int index)
    {
        Tell(SceneMessageCMD.ChoosePenColor, index);
        Tell(SceneMessageCMD.ChangeColor, index);
    }

    private void Tell(SceneMessageCMD cmd, object? para = null) => SendMessageInModelView(FunctionID.All, cmd, para);
}
