/*
 * Holds the menu's state and connects it with the scene's messages and the host. Init works out
 * what the scene allows, UiInstance builds the buttons from that, and WaitForUIInstanceAndDataLoad
 * narrows them for a courseware player. After that ReceiveMessage keeps the buttons in step with
 * what other functions report, and passes undo, redo and tool changes on to the methods that
 * switch tools. Most of its cases touch buttons, so they need UiInstance to have run.
 */
namespace Osmer.Information;

/// <summary>The tool menu of the model scenes: opens search and library, switches tools, resets, undoes, clears the screen.</summary>
public partial class LeftMenuFunction : BaseModelFunction
{
    private const string WholeBody = "VEVA0001";
    private const string SkinViews = "ZSMX";
    private const int MenuOrder = 20;

    private readonly AnatomyModelView anatomyModelView;
    private readonly bool _isPPTMode;
    private string PackageName = "";
    private string ComponentName = "";
    private bool isHorizontal;
    /// <summary>
    /// Init fills it; afterwards flags are only cleared, so a tool once ruled out stays out until
    /// Init runs again.
    /// </summary>
    private InitBtnStatus _initBtnStatus;

    /// <summary>The last brush icon that the pen told.</summary>
    private int BrushType;

    private bool isCanCut;
    private bool undoValue;
    private bool redoValue;
    /// <summary>
    /// Whether the pen is on, kept apart from Teach.Selected. TeachFunction flips this field, so
    /// PutToolsDown sets it to true first to be sure of switching the pen off.
    /// </summary>
    private bool isShowTeach;

    /// <param name="isPPTMode">The scene runs inside a courseware player, which has its own library, search and marks.</param>
    public LeftMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, bool isPPTMode) : base(mv, fid, defaultEventActive)
    {
        // A view of another type fails here with an InvalidCastException.
        anatomyModelView = (AnatomyModelView)mv;
        _isPPTMode = isPPTMode;
        EngineLog.Write("66666" + mv.Scene.SceneType);
    }

    /// <summary>The scene does without cursor, explode, labels and bookmarks.</summary>
    public bool isHidePartUI { get; set; }

    /// <summary>Whether cutting can be chosen here.</summary>
    public bool DefaultCut { get; set; }

    protected UIGcomponentAgent CurrentGcomponent { get; private set; } = null!;

    /// <summary>
    /// Asked anew at each use; without a tempNoun the answer is false.
    /// </summary>
    private bool IsSkinView => GetScene().tempNoun?.nounNo.StartsWith(SkinViews, StringComparison.Ordinal) == true;

    public override void Init()
    {
        PackageName = "firstPage";
        // Overwrites what was assigned to DefaultCut before Init.
        DefaultCut = Has(FunctionID.Cut) && !_isPPTMode;
        // Has looks through the view's functions now, so one that is added later doesn't count in
        // these flags.
        _initBtnStatus = new InitBtnStatus(true, Has(FunctionID.SpliteMode), Has(FunctionID.CursorMode), SceneFeatures.Current.CanOpen<LabelRequest>(), true);
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        if (!_isPPTMode) return;
        // DefaultCut can be set from outside after Init, so it is put back here; the Cut button
        // follows at the next SceneInitBtnStateManager.
        DefaultCut = false;
        HidePPTUI();
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    [Offered]
    public void RefreshUI() => CurrentGcomponent.Show();

    /// <summary>
    /// A message whose guard fails, for instance by a parameter of the wrong type, matches no other
    /// case and changes nothing here.
    /// </summary>
    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            // Bit 0 stands for undo and bit 1 for redo: 2 shows only redo, 3 shows both, 0 hides
            // both.
            case SceneMessageCMD.UpdateUndoRedoUI when para is int state:
                (undoValue, redoValue) = ((state & 1) != 0, (state & 2) != 0);
                RefreshRedoUndoUi();
                break;
            case SceneMessageCMD.UnDo when para is EventRecord { data: ModelsLeftMenuBackEvent step }:
                Undo(step);
                break;
            case SceneMessageCMD.ReDo when para is EventRecord { data: ModelsLeftMenuBackEvent step }:
                Redo(step);
                break;
            // TeachFunction toggles, so the guard on isShowTeach makes this message only ever
            // switch the pen on. The button is selected by hand because nobody clicked it.
            case SceneMessageCMD.PressPenButton when Teach.Enabled && !isShowTeach:
                Teach.Selected = true;
                TeachFunction();
                break;
            case SceneMessageCMD.ChangeColor when para is int index:
                ChangeBrushColour(index);
                break;
            case SceneMessageCMD.ChangeBurshIcon when para is int index:
                BrushType = index;
                // An index outside 0 to 2 is still remembered, but the icon stays as it was.
                if (index is >= 0 and <= 2 && brushBtn.GetController("BrushType") is { } looks) looks.SelectedIndex = index;
                break;
            case SceneMessageCMD.PressARButton when AR.Enabled:
                // Goes through the button, so OpenAR asks about unsaved strokes as it does for a
                // user's click.
                AR.Click();
                break;
            case SceneMessageCMD.IsOpenAR when para is bool isOpen:
                ShowArState(isOpen);
                break;
            case SceneMessageCMD.PPTWindowRecovery when Array.Exists(HideBtnList, tool => tool.Selected):
                PutToolsDown();
                Array.ForEach(HideBtnList, tool => tool.Selected = false);
                break;
            case SceneMessageCMD.CloseOtherFunction:
                // The source decides whose rivals are disabled. From Teach, a selected pen greys
                // Split and Cursor, and a released one lets them return if the scene allows them.
                MakeRoomFor(source);
                break;
            case SceneMessageCMD.OpenPaintMap or SceneMessageCMD.ClosePaintMap:
                UiDisplay(cmd == SceneMessageCMD.ClosePaintMap);
                break;
            case SceneMessageCMD.OpenCut or SceneMessageCMD.CloseCut:
                // SwitchCut only sends the command; the button's state changes here, so it also
                // follows when others open or close cutting.
                Cut.Selected = cmd == SceneMessageCMD.OpenCut;
                if (Cut.Selected) tool?.Selected = false;
                break;
            case SceneMessageCMD.IsCanCut when para is bool canCut:
                isCanCut = canCut;
                break;
        }
    }

    /// <summary>
    /// Clears the menu's own state and sends no commands to the tools. Cut and the undo and redo
    /// values stay until a message changes them.
    /// </summary>
    public override void Reset() => ResetMessageProcess();

    /// <summary>Reports that a button was used.</summary>
    public virtual void OnMenuClick(string btnTitle) => OnMenuClick(btnTitle == "简介" ? BuryKey.num_vexa_rn_menu_info : BuryKey.Null);

    /// <summary>
    /// Without a message manager the report is dropped silently, as in both TellHost methods.
    /// </summary>
    public virtual void OnMenuClick(BuryKey key) => VexaMessageManager.Instance?.SendMessageToRn(key);

    /// <summary>Whether the scene has the feature that a button stands for.</summary>
    private bool Has(FunctionID feature) => ModelView.Functions.Exists(function => function.Id == feature);

    /// <summary>
    /// Names the view as the source of the message in place of this function.
    /// </summary>
    private void SendAsView(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        ModelView.SendMessageInModelView(ModelView.Id, target, cmd, para);

    private void TellHost(ReactMessage.SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private void TellHost(string message) => VexaMessageManager.Instance?.SendMessageToRN(message, null, message);
}
