namespace Osmer.Viewer.Ui;

/// <summary>Makes the panels that proxies ask for, one a frame and in the order in which they were asked for.</summary>
public static class AssetManagerForUIPanel
{
    private static State Now => ViewerContext.Current.Shared<State>();

    public static void LoadPanelAsset(UIPanelProxy panelProxy)
    {
        Now.Waiting.Add(panelProxy);
        if (Now.IsLoading) return;
        Now.IsLoading = true;
        Tick.StartTasklingInvoke(LoadWaiting());
    }

    /// <summary>Forgets what a proxy has asked for; the others get theirs.</summary>
    public static void CancelLoad(UIPanelProxy panelProxy) => Now.Waiting.Remove(panelProxy);

    /// <summary>Takes a panel off the screen and ends it with the frame.</summary>
    public static void Destroy(Entity? panel)
    {
        if (panel.IsGone()) return;
        panel!.SetActive(false);
        panel.Destroy();
    }

    private static IEnumerator<Step?> LoadWaiting()
    {
        var waiting = Now.Waiting;
        while (waiting.Count > 0)
        {
            yield return null;
            if (waiting.Count == 0) break;
            var proxy = waiting[0];
            waiting.RemoveAt(0);
            proxy.OnLoadComplete(Make(proxy));
        }
        Now.IsLoading = false;
    }

    private static Entity? Make(UIPanelProxy proxy)
    {
        try
        {
            // Below its own parent only later: that may be out of sight, where nothing comes to life.
            return UIManager.Ui.Panels.Create(proxy.name, UIManager.UIParent);
        }
        catch (Exception error)
        {
            // Whatever is wrong with one panel, the others still come.
            EngineLog.Error($"obj load failed:  {error.Message}");
            return null;
        }
    }

    private sealed class State
    {
        public List<UIPanelProxy> Waiting { get; } = [];

        public bool IsLoading;
    }
}
