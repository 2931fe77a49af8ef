using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Lays a veil with one line of text over the screen, through which nothing can be touched.</summary>
public sealed class LoadingManager : Component
{
    private const string PanelName = "LoadingOverlay";

    private Entity? overlay;

    public static LoadingManager Instance =>
        ViewerContext.Current.World.FindComponent<LoadingManager>() ?? new Entity(ViewerContext.Current.World, nameof(LoadingManager)).AddComponent<LoadingManager>();

    /// <summary>Whether the veil lies there now.</summary>
    public static bool IsVeiled => ViewerContext.Exists && ViewerContext.Current.World.FindComponent<LoadingManager>() is { overlay.ActiveSelf: true };

    public static LoadingManager GetInstance() => Instance;

    public void Loading(bool flag, string str) => Show(flag, str, PanelSpace.Screen);

    /// <summary>The same as part of what a camera draws; panels lie over the whole screen whichever that is.</summary>
    [Offered]
    public void LoadingWithSetCanvasCamera(bool flag, Camera canvasCam, string str) => Show(flag, str, PanelSpace.Camera);

    private void Show(bool isShown, string text, PanelSpace space)
    {
        overlay ??= UIManager.Ui.Panels.Create(PanelName, Entity);
        var canvas = overlay.Get<PanelCanvas>()!;
        // An alert that opens meanwhile must be answerable.
        (canvas.Space, canvas.SortingOrder) = (space, PanelCanvas.AlertOrder - 1);
        overlay.GetInChildren<PanelText>(includeInactive: true)!.Text = text;
        overlay.SetActive(isShown);
    }
}
