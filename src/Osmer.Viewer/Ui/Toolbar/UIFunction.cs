using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>The main toolbar: the hub through which its buttons, the host and the features reach the main screen and its modes.</summary>
public sealed class UIFunction : Component
{
    private readonly ScreenChange screen;
    private readonly ClearView clear;
    private readonly TapModes modes;
    private readonly BrushMode brush;
    private readonly WayBack back;
    private readonly LoadingLock loading;

    /// <param name="view">The object "View", below which the canvases of both layouts stand.</param>
    public UIFunction(Entity view)
    {
        screen = new ScreenChange(view, this);
        clear = new ClearView(this);
        modes = new TapModes(this);
        brush = new BrushMode(this);
        back = new WayBack(this);
        loading = new LoadingLock(this);
    }

    public static UIFunction? instance => ViewerContext.Current.SceneSingleton<UIFunction>();

    /// <summary>After each press of the clear-UI button, with <see cref="isMan"/>.</summary>
    public event Action<bool>? HideShowUIAction { add => clear.Pressed += value; remove => clear.Pressed -= value; }

    public event Action<bool>? OpenOrCloseBrushEvent { add => brush.Switched += value; remove => brush.Switched -= value; }

    /// <summary>The buttons and panels of the layout that is in use.</summary>
    public MainCanvas Canvas => screen.Canvas;

    /// <summary>Whoever shows it, it is seen only in a view without a scene.</summary>
    public Entity canvas_main => Canvas.Root;

    /// <summary>Holds the canvases of the portrait layout; "Canvas_PC" stands beside it.</summary>
    public Transform VerticalCanvasParent => screen.Vertical.Transform;

    /// <summary>What features have besides the main canvas and the clear-UI button hides too.</summary>
    public List<Entity> uiList { get; } = [];

    /// <summary>The canvases of features that brush mode switches; each feature puts its own here.</summary>
    public Entity? canvasAnimEntity { get; set; }

    public Entity? canvasDrawLineEntity { get; set; }

    public Entity? canvasKWTMEntity { get; set; }

    public Entity? canvasSJKYEntity { get; set; }

    /// <summary>The clear-UI button has hidden the interface.</summary>
    public bool isMan => clear.isMan;

    public bool isCursor => modes.isCursor;

    public bool IsBrushMode => brush.IsOn;

    /// <summary>Something was drawn in the view without a scene, and waits behind what lies over it.</summary>
    public bool HasWaitingDrawing => brush.HasWaiting;

    public bool isOpenTools => Canvas.ToolsGO.ActiveSelf;

    /// <summary>Makes the object "View" with the toolbar on it, for the views without a scene and for the host.</summary>
    public static UIFunction Create(World world)
    {
        var view = new Entity(world, "View");
        var toolbar = view.AddComponent(new UIFunction(view));
        ViewerContext.Current.Neighbours.Toolbar = new OlderViewToolbar(toolbar, toolbar.brush);
        OlderViews.Current.Leaving += () => HideFadeController.Instance?.Close();
        OlderViews.Current.Leaving += toolbar.brush.ForgetWaiting;
        ShotManager.instance.MainSceneCameBack += WayBack.FollowSelection;
        ToolbarCommands.Register(HostCommands.Current);
        return toolbar;
    }

    public void SelectModelBtnClick()
    {
        Messenger.Broadcast(MsgType.openModelLib);
        ToolbarMessages.Send("SearchModel");
    }

    [Offered]
    public void SetUpBtnClick() => ToolbarMessages.Send("setUp");

    public void SendSettingToRn() => ToolbarMessages.Send("Setting");

    public void SendHelpToRn() => ToolbarMessages.Send("help");

    [Offered]
    public void CFDInfoBtn() => ToolbarMessages.Send("Info");

    public void CFDProjectBtn() => ToolbarMessages.Send("cfdProject");

    /// <summary>Opens the viewer's own search, over which the main canvas isn't seen, or has the host open its search.</summary>
    public void OpenSearch()
    {
        if (ToolbarFeatures.HostSearches)
        {
            Messenger.Broadcast(MsgType.openSearch);
            ToolbarMessages.Send("openSearch");
            return;
        }

        if (SceneFeatures.Current.CanOpen<SearchRequest>()) ToolbarMessages.Send("openVexaSearch");
        SceneFeatures.Current.Open(new SearchRequest("Model", null));
    }

    public void ClearUIBtnClick(ClearBtnState clearBtn) => ClearBtnClick(clearBtn);

    /// <summary>Hides the interface or brings it back; without a button, the one pressed last is meant.</summary>
    public void ClearBtnClick(ClearBtnState? clearBtn) => clear.Press(clearBtn);

    /// <summary>A view begins with the interface shown and the tools closed.</summary>
    public void SelfClearBtnClick()
    {
        if (isMan) ClearBtnClick(null);
        ChangeToolsActive(true);
        ChangeTools();
    }

    public void ChangeTools()
    {
        ChangeToolsActive(!isOpenTools);
        ViewerContext.Current.Neighbours.SpokenFeedback.OnVoiceSendHandle(isOpenTools ? "OpenTools" : "CloseTools", null, "", false);
        if (isOpenTools) ToolbarMessages.Send("OpenTools");
    }

    public void ChangeToolsActive(bool isOpen) => Canvas.ShowTools(isOpen);

    public void ARBtnClick()
    {
        if (ToolbarFeatures.Current.Run(MainTool.AR)) ChangeToolsActive(false);
    }

    public void OpenCutting()
    {
        ChangeToolsActive(false);
        ToolbarFeatures.Current.Run(MainTool.Cut);
    }

    [Offered]
    public void OpenCut() => ChangeToolsActive(false);

    public void OnPaintMapEnterClick()
    {
        if (ToolbarFeatures.Current.Run(MainTool.PaintMap)) ChangeTools();
    }

    public void SetMainCanvasActive(bool active) => canvas_main.SetActive(active);

    /// <summary>Hides the canvases of both layouts, or brings them back as they were.</summary>
    public void SetCanvasesActive(bool active) => screen.SetActive(active);

    public void ShowCutResult(bool active) => Canvas.ShowCutResult(active);

    public void SetCursorAndQuickHideUsage(bool isUse) => Canvas.SetCursorAndQuickHideUsage(isUse);

    [Offered]
    public void InitVeloMarMenu() => Canvas.InitVeloMarMenu();

    [Offered]
    public void InitAnatomyZentorMenu() => Canvas.InitAnatomyZentorMenu();

    [Offered]
    public void InitTopToolsOnModels(string sceneType) => Canvas.InitTopToolsOnModels(sceneType);

    public void hide() => ModelCommands.Run(OsmerSelectType.Hide, ActionType.Hide);

    public void hideOther() => ModelCommands.Run(OsmerSelectType.HideOthers, ActionType.HideOthers);

    public void fade() => ModelCommands.Run(OsmerSelectType.Transparent, ActionType.Fade);

    public void fadeOther() => ModelCommands.Run(OsmerSelectType.TransparentOthers, ActionType.FadeOthers);

    public void OpenMultiChoose(bool active) => ModelCommands.SetMultiChoose(active);

    /// <summary>Switches multi-selection over, as a step that can be undone.</summary>
    [Offered]
    public void OpenMultiChoose() => ModelCommands.SwitchMultiChoose();

    public void OpenQuickHide() => modes.SwitchQuickHide();

    public void CloseQuickHide() => modes.CloseQuickHide();

    public void ShowCursorMode() => ShowCursorTip(OpenCursorMode);

    /// <summary>Goes on at once, or the first time when the user has read the tip.</summary>
    public static void ShowCursorTip(Action? callback) => FirstUseTips.ExplainCursor(callback);

    /// <summary>Tells the first time what one does with the mode that takes the body apart.</summary>
    public static void ShowSplitTip(bool isOn) => FirstUseTips.ExplainSplit(isOn);

    public static void ShowCutTip(bool isOn) => FirstUseTips.ExplainCut(isOn);

    /// <summary>Tells with a picture that AR is being renewed.</summary>
    [Offered]
    public static void ShowTip(UiPicture? sprite, Action? callback) => FirstUseTips.AnnounceAR(sprite, callback);

    public void OpenCursorMode() => modes.SetCursor(true);

    public void HideCursorMode() => modes.SetCursor(false);

    public void ResetCursorMode()
    {
        if (isCursor) HideCursorMode();
    }

    /// <param name="isprint">Brush mode is to be on.</param>
    /// <param name="panel">What to hide meanwhile, in place of what the type of the view says.</param>
    public void EnterOrExitBrushMode(bool isprint, List<Entity>? panel) => brush.Switch(isprint, panel);

    public void EnterOrExitprintingModel(bool isprint) => brush.Switch(isprint, null);

    [Offered]
    public void SendDrawMessage(bool isopen) => BrushMode.SendDrawMessage(isopen);

    [Offered]
    public void ShowPulicToolsUIChange(bool isOpen) => brush.ShowPulicToolsUIChange(isOpen);

    public void OpenOrCloseDrawline(bool isprint, int paintNum, bool isPPt) => ToolbarFeatures.Current.Pens?.OpenOrCloseOperar(isprint, paintNum, isPPt);

    [Offered]
    public void TestPaint(bool isopen) => OpenOrCloseDrawline(isopen, 0, true);

    public void CLearPenRecord() => ToolbarFeatures.Current.Pens?.ClearDrawLine();

    public void ClearAllPenRecord()
    {
        CLearPenRecord();
        ToolbarFeatures.Current.Pens?.ClearDrawnMeshes();
    }

    public void ResetModel() => back.Reset();

    public void ResetModelByNobtn(bool isRecoverySplit) => back.ResetQuietly();

    public void BackLastStep() => back.Undo();

    /// <summary>Shows the loading overlay or takes it away; input comes back a moment later. Escape may lead out of what is waited for.</summary>
    public void SetLoading(bool active, Action? escape = null) => loading.Set(active, escape);

    protected override void OnLateUpdate()
    {
        screen.Follow();
        brush.Follow();
    }
}
