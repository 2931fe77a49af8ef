/*
 * Builds the column of tool buttons of an acupuncture scene and keeps them in step with the rest
 * of the scene. Init sets the package name that UiInstance needs to create the component;
 * UiInstance then binds the buttons and ends in Reset, so the button fields may be used from then
 * on and not earlier. A click goes out as a message or as a call on acuModelView. What comes back
 * through ReceiveMessage is kept in undoValue, redoValue, isAnatomy and isSection, from which
 * RefreshRedoUndoUi and UpdateYinCangZheDangMenuState work out what is visible.
 */
using Osmer.Ui;
using static Osmer.Core.ReactMessage;

namespace Osmer.Acupuncture;

/// <summary>The column of tools in the acupuncture scenes; its buttons send commands, and show what other functions report.</summary>
public sealed class AcuLeftMenuFunction(BaseModelView mv, FunctionID fid, AcuLeftType acuLeftType, bool defaultEventActive, bool isPPTMode)
    : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int Order = 20;

    /// <summary>
    /// Null in a view of another kind: GDFCBtn and BJDBtn are then hidden by UiInstance, hideBtn by
    /// UpdateYinCangZheDangMenuState.
    /// </summary>
    private readonly ACUModelView? acuModelView = mv as ACUModelView;
    private string PackageName = "", ComponentName = "";
    private UIGcomponentAgent CurrentGcomponent = null!;
    private UiButton searchBtn = null!, teachBtn = null!, brushBtn = null!, GDFCBtn = null!, BJDBtn = null!, hideBtn = null!, undoBtn = null!, redoBtn = null!;
    private bool undoValue, redoValue, isAnatomy, isSection;

    /// <summary>Whether the pens are on.</summary>
    public override object? Kept
    {
        get => teachBtn.Selected;
        // Setting can only switch the pens on; false, null or a disabled button changes nothing.
        // It goes through Click because the brush button and the messages depend on TeachFunction,
        // not on Selected alone.
        set
        {
            if (value is true && teachBtn is { Enabled: true, Selected: false }) teachBtn.Click();
        }
    }

    public override void Init() => PackageName = "firstPage";

    public override void UiInstance(bool isHorizontal)
    {
        ComponentName = isHorizontal ? "ACU_L_H" : "ACU_L";
        CurrentGcomponent = UiManager.CreateGcomponentAgent(
            this, PackageName, ComponentName, true, isHorizontal ? UIDisplayArea.Right : UIDisplayArea.Left, Order, isHorizontal ? AnchorPoint.Null : AnchorPoint.UP_Left);
        BindButtons();
        if (isHorizontal) Bind("help", () => BarHost.Send(nameof(SceneInnerMessage.showHelp)));
        // The number of the enum member is the page of the controller, JML being 1 and erkuo 3, so
        // reordering AcuLeftType would change which tools appear.
        CurrentGcomponent.TargetPanel.RequireController("Type").SelectedIndex = (int)acuLeftType;
        GDFCBtn.Visible = BJDBtn.Visible = acuModelView is not null;
        BrushColours.Tint(brushBtn, 0);
        Reset();
    }

    public override void WaitForUIInstanceAndDataLoad() => CurrentGcomponent.Show();

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.UpdateUndoRedoUI when para is int state:
                (undoValue, redoValue) = (PublicTools.GetUndoSelected(state), PublicTools.GetRedoSelected(state));
                RefreshRedoUndoUi();
                break;
            case SceneMessageCMD.ChangeColor when para is int colour:
                BrushColours.Tint(brushBtn, colour);
                break;
            case SceneMessageCMD.ChangeBurshIcon when para is int pen and >= 0 and <= 2:
                brushBtn.RequireController("BrushType").SelectedIndex = pen;
                break;
            // Both cases end in a click, but from opposite states: the first turns the pens on if
            // they are off and enabled, the second turns them off if they are on.
            case SceneMessageCMD.PressPenButton when teachBtn is { Enabled: true, Selected: false }:
            case SceneMessageCMD.PPTWindowRecovery when teachBtn is { Selected: true }:
                teachBtn.Click();
                break;
            case SceneMessageCMD.SetAcu3DRightMenuState when AnatomyMenuState.Read(para) is { } state:
                isAnatomy = state;
                UpdateYinCangZheDangMenuState();
                break;
            case SceneMessageCMD.ShowPouMian or SceneMessageCMD.ClosePouMian:
                SetTeachModel(cmd == SceneMessageCMD.ClosePouMian);
                break;
            // Asks the managers for their state instead of relying on the last click; a manager
            // not made yet counts as not shown.
            case SceneMessageCMD.RefreshUIStatus:
                (GDFCBtn.Selected, BJDBtn.Selected) = (acuModelView?.GDManager is { IsShow: true }, acuModelView?.BJDManager is { IsShow: true });
                UpdateYinCangZheDangMenuState();
                break;
        }
    }

    /// <summary>The view resets what the buttons had switched on by itself.</summary>
    public override void Reset()
    {
        (BJDBtn.Selected, GDFCBtn.Selected, teachBtn.Selected, brushBtn.Visible) = (false, false, false, false);
        (undoValue, redoValue, isAnatomy) = (false, false, false);
        // Comes last, because it clears isSection and then refreshes the buttons from the flags
        // cleared above.
        SetTeachModel(true);
    }

    private void BindButtons()
    {
        searchBtn = Bind("search", InnerSearchOpen);
        Bind("chooseAcu", () => SendMessageInScene(FunctionID.AcuSearchMenu, SceneMessageCMD.OpenAcuSearch)).Visible = Has(FunctionID.AcuSearchMenu);
        Bind("simple", () => UiManager.HideAllPanel(ComponentName));
        Bind("normal", () => UiManager.ShowAllPanel(ComponentName));
        Bind("setting", () => VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.Setting, ""));
        Bind("reset", () => SendMessageInModelView(FunctionID.All, SceneMessageCMD.Reset));
        teachBtn = Bind("teach", TeachFunction);
        // Decided once here: SetTeachModel leaves this button out, so a view without a Teach
        // function keeps it disabled.
        teachBtn.Enabled = Has(FunctionID.Teach);
        brushBtn = Bind("brush", () => SendMessageInScene(FunctionID.Teach, SceneMessageCMD.ShowTeachPanel, true));
        GDFCBtn = Bind("GDFC", () => acuModelView?.ShowGDFCF(GDFCBtn.Selected));
        BJDBtn = Bind("BJD", () => acuModelView?.ShowGDBJ(BJDBtn.Selected));
        hideBtn = Bind("hide", () => acuModelView?.ShowYinCangZheDang(hideBtn.Selected));
        undoBtn = Bind("Previous", () => SendMessageInModelView(FunctionID.Record, SceneMessageCMD.ExecuteUndoCmd));
        redoBtn = Bind("Next step", () => SendMessageInModelView(FunctionID.Record, SceneMessageCMD.ExecuteRedoCmd));
    }

    private UiButton Bind(string name, Action action) => CurrentGcomponent.BindButton(name, action);

    private bool Has(FunctionID id) => ModelView.Functions.Exists(function => function.Id == id);

    private void InnerSearchOpen() => SceneFeatures.Current.Open(new SearchRequest("Acu", ModelView.vevaNoun));

    private void TeachFunction()
    {
        brushBtn.Visible = teachBtn.Selected;
        // Switching off tells everyone CloseTeach before the panel gets false; switching on sends
        // the panel null, while the brush button sends true.
        if (!teachBtn.Selected) SendMessageInScene(FunctionID.All, SceneMessageCMD.CloseTeach);
        SendMessageInScene(FunctionID.Teach, SceneMessageCMD.ShowTeachPanel, teachBtn.Selected ? null : false);
    }

    /// <summary>Over a section only the pen works.</summary>
    private void SetTeachModel(bool active)
    {
        isSection = !active;
        CurrentGcomponent.TargetPanel.GetController("Section")?.SelectedIndex = isSection ? 1 : 0;
        foreach (var button in CurrentGcomponent.GetAllEventBtnWithOutSome([teachBtn, brushBtn])) button.Enabled = active;
        // Has to follow the loop, which enables searchBtn along with the others: with active true
        // in PPT mode the loop switches it on and this line off again.
        searchBtn.Enabled = active && !isPPTMode && SceneFeatures.Current.CanOpen<SearchRequest>();
        RefreshRedoUndoUi();
        UpdateYinCangZheDangMenuState();
    }

    /// <summary>
    /// A step that can be undone during a section keeps undoValue true but hides the button;
    /// closing the section brings it back without a new message.
    /// </summary>
    private void RefreshRedoUndoUi() => (undoBtn.Visible, redoBtn.Visible) = (undoValue && !isSection, redoValue && !isSection);

    private void UpdateYinCangZheDangMenuState()
    {
        var lines = acuModelView?.LineManager;
        hideBtn.Visible = !isAnatomy && !isSection && lines is not null && lines.IsExistYinCangZheDangCurrent();
        hideBtn.Selected = lines is { YinCangZheDangDisplaying: true };
    }
}
