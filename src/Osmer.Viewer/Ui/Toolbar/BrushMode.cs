using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>While the pens draw over the body, taps choose nothing and the interface of the view steps aside.</summary>
internal sealed class BrushMode(UIFunction toolbar)
{
    /// <summary>Drawings of the view that lie behind something; each comes back with what it was made on.</summary>
    private readonly List<IWaitingDrawing> waiting = [];
    private List<Entity>? currentBrushHidePanels;
    private Action? uncover;

    /// <summary>The view and its sub views as brush mode found them: by now another one may lie over what it has hidden.</summary>
    private (OsmerScene? Main, OsmerScene? Sub, OsmerScene? Third)? found;

    public event Action<bool>? Switched;

    public bool IsOn { get; private set; }

    public bool HasWaiting => waiting.Count > 0;

    private static SceneManagement Scenes => SceneManagement.instance;

    public static void SendDrawMessage(bool isopen)
    {
        var models = ViewerContext.Current.Neighbours.Models;
        if (isopen) models.SetClickActive(false);
        else if (Scenes.CurrentSubScene is not { } sub) models.SetClickActive(!PicksByItself());
        else if (!OlderViews.Current.LineOf(sub.SceneType).PicksByItself) models.SetClickActive(true);
        ToolbarMessages.Send(isopen ? "openBrush" : "closeBrush");
    }

    public void Switch(bool isOpen, List<Entity>? panels)
    {
        if (panels is { Count: > 0 }) currentBrushHidePanels = panels;
        IsOn = toolbar.Canvas.button_brush_main.Get<PanelButton>()!.Drawn.Selected = isOpen;
        SendDrawMessage(isOpen);
        toolbar.OpenOrCloseDrawline(isOpen, 0, false);
        ShowPulicToolsUIChange(isOpen);
        Guard.Raise(Switched, isOpen, "brush mode");
    }

    /// <summary>A scene that comes to lie over the view has the screen for itself, and the drawing is there again when it goes.</summary>
    public void Follow()
    {
        if (OlderViews.Current.IsCovered)
        {
            uncover ??= SetAside();
        }
        else if (uncover is { } comeBack)
        {
            uncover = null;
            comeBack();
        }
    }

    /// <summary>Ends brush mode but keeps what was drawn. Whoever brings the view back as it was calls what this returns, if anything.</summary>
    public Action? SetAside()
    {
        if (!IsOn) return null;
        var panels = currentBrushHidePanels?.ToList();
        var drawing = ToolbarFeatures.Current.Pens?.SetAside();
        Switch(false, null);
        if (drawing is null) return null;
        waiting.Add(drawing);
        return () =>
        {
            if (!waiting.Remove(drawing)) return;
            Switch(true, panels);
            drawing.BringBack();
        };
    }

    /// <summary>The view is left for good.</summary>
    public void ForgetWaiting()
    {
        foreach (var drawing in waiting) drawing.Clear();
        waiting.Clear();
        uncover = null;
    }

    public void ShowPulicToolsUIChange(bool isOpen)
    {
        var now = (Scenes.CurrentMainScene, Scenes.CurrentSubScene, Scenes.CurrentThirdSubScene);
        var (main, sub, third) = isOpen ? now : found ?? now;
        found = isOpen ? now : null;
        if (currentBrushHidePanels is { Count: > 0 } panels) ShowPanels(panels, !isOpen);
        else if (sub is not null) ShowSubSceneUi(sub.SceneType, !isOpen);
        else if (third?.SceneType == "GLJ_SubScene") toolbar.Canvas.Canvas_publicTools.SetActive(!isOpen);
        else if (main is not null) ShowMainSceneUi(main.SceneType, !isOpen);
        toolbar.canvasDrawLineEntity?.SetActive(isOpen);
    }

    /// <summary>The module of the view hears the taps itself. Those of a scene always come through the common queue.</summary>
    private static bool PicksByItself() =>
        FrontView.OwnScene is null
        && ((Scenes.CurrentMainScene is { } main && OlderViews.Current.LineOf(main.SceneType).PicksByItself) || PublicData.instance?.vevaNoun?.nounNo == "GJYD0001");

    private void ShowPanels(List<Entity> panels, bool isUse)
    {
        for (var i = panels.Count - 1; i >= 0; i--)
            if (!panels[i].IsGone()) panels[i].SetActive(isUse);
        if (!isUse) return;
        panels.Clear();
        currentBrushHidePanels = null;
    }

    private void ShowSubSceneUi(string type, bool isUse)
    {
        ToolbarFeatures.Current.SubSceneUi.GetValueOrDefault(type)?.Invoke(isUse);
        var line = OlderViews.Current.LineOf(type);
        if (line.HasEdgeTools) toolbar.Canvas.Canvas_publicTools.SetActive(isUse);
        line.Panel?.Invoke(toolbar)?.SetActive(isUse);
    }

    private void ShowMainSceneUi(string type, bool isUse)
    {
        ToolbarFeatures.Current.MainSceneUi.GetValueOrDefault(type)?.Invoke(isUse);
        OlderViews.Current.LineOf(type).Panel?.Invoke(toolbar)?.SetActive(isUse);
        if (type == "MODELS" && FrontView.Current is not { IsMultiSelecting: true }) ToolbarMessages.Send(isUse ? "CloseSubScene" : "openSubScene");
    }
}
