/*
 * Builds the tool menu's panel for one layout and settles which buttons show and can be used.
 * UiInstance creates the panel, binds the buttons, then narrows them by noun, by scene and by the
 * features of the view. Init must have run before, as it fills the package name and the flags in
 * _initBtnStatus. A lasting ban on a tool is kept as a false flag there, because ShowBtn later
 * runs SceneInitBtnStateManager and DisableWhatIsMissing again.
 */
using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Information;

/// <summary>Makes the menu and decides which of its buttons can be used.</summary>
public partial class LeftMenuFunction
{
    private UiButton ModelLib = null!;
    private UiButton Search = null!;
    private UiButton SimpleMode = null!;
    private UiButton Teach = null!;
    private UiButton brushBtn = null!;
    private UiButton Split = null!;
    private UiButton SignSave = null!;
    private UiButton AR = null!;
    private UiButton Share = null!;
    private UiButton Cursor = null!;
    private UiButton ResetBtn = null!;
    private UiButton Cut = null!;
    private UiButton undoBtn = null!;
    private UiButton redoBtn = null!;

    /// <summary>Only the landscape layout has these.</summary>
    private UiButton? illustration;

    private UiButton? drawing;
    private UiButton? mark;
    private UiButton? tool;

    /// <summary>The tools of which only one is on.</summary>
    private UiButton[] HideBtnList = [];

    public override void UiInstance(bool isHorizontal)
    {
        // Kept because later calls, such as RefreshRedoUndoUi, must follow the layout that was
        // built.
        this.isHorizontal = isHorizontal;
        ComponentName = isHorizontal ? "3D_L_H" : "3D_L";
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, ComponentName, true, UIDisplayArea.Right, MenuOrder, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, ComponentName, true, UIDisplayArea.Left, MenuOrder, AnchorPoint.UP_Left);
        BindButtons();
        // The array copies the references, so it has to follow BindButtons; earlier it would hold
        // nulls.
        HideBtnList = [Split, Teach, Cursor];
        SignSave.Visible = !isHorizontal || MarkSaveDialog.IsOffered;
        brushBtn.Visible = false;
        ChangeBrushColour(0);
        RefreshRedoUndoUi();
        if (ModelView.vevaNoun.nounNo == WholeBody)
        {
            // Without this flag cleared, SceneInitBtnStateManager below would enable the save
            // button again. ModelLib and Search have no flag, so disabling them is enough.
            _initBtnStatus.SignSave = false;
            Enable(false, SignSave, ModelLib, Search);
        }
        if (isHidePartUI || IsSkinView) HidePartUI();
        // Reads the flags, so the steps that clear them stand above it.
        SceneInitBtnStateManager();
        DisableWhatIsMissing();
        CurrentGcomponent.ChangeColor();
        if (tool is not null) tool.Selected = false;
    }

    /// <summary>Switches off what scenes without the tools for marks do without.</summary>
    public void HidePartUI()
    {
        (_initBtnStatus.Cursor, _initBtnStatus.Split, _initBtnStatus.SignSave) = (false, false, false);
        if (isHorizontal) _initBtnStatus.Mark = false;
        // In portrait mark is null, which Enable skips.
        Enable(false, Cursor, Split, SignSave, mark);
    }

    /// <summary>
    /// Needs the bound buttons. Clearing the two flags keeps mark and SignSave off when ShowBtn
    /// runs later.
    /// </summary>
    public void HidePPTUI()
    {
        (_initBtnStatus.Mark, _initBtnStatus.SignSave) = (false, false);
        Enable(false, mark, SignSave, ModelLib, Search, illustration, drawing);
    }

    /// <summary>
    /// Cut goes by DefaultCut, the other four by their flags. A true value enables, so a plain
    /// Enable(false) on one of these buttons lasts only until the next call.
    /// </summary>
    public void SceneInitBtnStateManager()
    {
        Enable(DefaultCut, Cut);
        Enable(_initBtnStatus.Split, Split);
        Enable(_initBtnStatus.Cursor, Cursor);
        Enable(_initBtnStatus.SignSave, SignSave);
        Enable(_initBtnStatus.Mark, mark);
    }

    public void RefreshRedoUndoUi()
    {
        (undoBtn.Visible, redoBtn.Visible) = (undoValue, redoValue);
        // In portrait "idle" shows exactly while undo is hidden, whatever redo does.
        if (!isHorizontal) undoBtn.Parent!.Find("idle")!.Visible = !undoValue;
    }

    private void BindButtons()
    {
        ModelLib = Bind("model", OpenModelLib);
        Search = Bind("search", OpenSearchPanel);
        SimpleMode = Bind("simple", () => OnMenuClick(BuryKey.num_vexa_jijian));
        // A second handler on the same button: the one above reports the use, this one gets the
        // page that decides between hiding and showing.
        CurrentGcomponent.AddEvent("simple", ClearScreen);
        Teach = Bind("teach", TeachFunction);
        brushBtn = Bind("brush", ShowBrushPanel);
        Split = Bind("Split", SplitEvent);
        SignSave = Bind("save", SaveBookmark);
        AR = Bind("AR", OpenAR);
        Share = Bind("Share", StartShowRNGIFSettingUI);
        Cursor = Bind("Cursor", CursorEvent);
        ResetBtn = Bind("reset", ResetButtonAction);
        Cut = Bind("cut", SwitchCut);
        undoBtn = Bind("Previous", UndoStep);
        redoBtn = Bind("Next step", () => SendMessageInModelView(FunctionID.Record, SceneMessageCMD.ExecuteRedoCmd));
        // In portrait illustration, drawing, mark and tool stay null, so code that uses them has
        // to allow for that.
        if (!isHorizontal) return;
        illustration = Bind("illustration", EnterIllustration);
        drawing = Bind("drawing", EnterDrawing);
        mark = Bind("mark", EnterMarking);
        Bind("Help", () => TellHost(ReactMessage.SceneInnerMessage.showHelp));
        Bind("AudioSearch", () => TellHost(ReactMessage.SceneInnerMessage.Setting));
        tool = Find("tool");
        CurrentGcomponent.AddEvent("More", MakeRoomForMore);
    }

    private UiButton Bind(string name, Action action)
    {
        var button = CurrentGcomponent.BindButton(name, action);
        // The handler captures its own button, so ExplainRefusal can name it or the tool that
        // stands in its way.
        button.On(EventKind.Refused).Add(() => ExplainRefusal(button));
        return button;
    }

    private UiButton? Find(string name) => CurrentGcomponent.TargetPanel.GetChild<UiButton>(name);

    private void Enable(bool isEnabled, params UiButton?[] buttons)
    {
        foreach (var button in buttons)
            if (button is not null) button.Enabled = isEnabled;
    }

    /// <summary>
    /// Only ever disables. ShowBtn enables the whole HideBtnList first, Teach included, so this has
    /// to come after that.
    /// </summary>
    private void DisableWhatIsMissing()
    {
        if (!SceneFeatures.Current.CanOpen<SearchRequest>()) Enable(false, Search);
        if (!Has(FunctionID.Teach)) Enable(false, Teach);
        if (!Has(FunctionID.ARSlam)) Enable(false, AR);
        if (!Has(FunctionID.GIFShareFunction)) Enable(false, Share);
        if (!Has(FunctionID.ImportImage)) Enable(false, illustration);
        if (!Has(FunctionID.PaintMap)) Enable(false, drawing);
    }

    private void ChangeBrushColour(int index) => BrushColours.Tint(brushBtn, index);

    /// <summary>
    /// Page 0 brings the panels back; any other page hides them.
    /// </summary>
    private void ClearScreen(int page)
    {
        if (page == 0) UiManager.ShowAllPanel(ComponentName);
        else UiManager.HideAllPanel(ComponentName);
    }
}
