using Osmer.Information;

namespace Osmer.Courseware;

/// <summary>The viewer behind an open deck: loads views without its cover, and is put right when the deck closes.</summary>
internal sealed class ViewBehind
{
    private readonly LoadingStyle styleBefore = Cover.CurrentLoadingStyle;
    private readonly ViewAside left;

    public ViewBehind()
    {
        // While its view is still in front, which then comes back without it.
        ToolbarFeatures.Current.EndAR();
        left = new ViewAside();
        // After going home the cover is still there.
        Cover.SetProgressPanelState(UIManager.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
        Cover.CurrentLoadingStyle = LoadingStyle.None;
        ModelDisplayWindow.DisableTouchEvent();
        KeepAssets(true);
    }

    private static ProductLoadingManager Cover => ProductLoadingManager.Instance;

    /// <param name="tellsHost">False when the host has something else in mind already.</param>
    public void Restore(bool tellsHost)
    {
        ModelDisplayWindow.resetFullScreen();
        ModelDisplayWindow.Close();
        // Before the cover is allowed again: going home would put it up. It would also end a view without a scene.
        if (!OlderViews.Current.IsAside) SystemManager.DispatchGameHome();
        Cover.CurrentLoadingStyle = styleBefore;
        ToolbarFeatures.Current.Pens?.OpenOrClosePenHandwriting(false, true);
        ModelMessageController.Instance.ShowMainMessageMenuTypeText = false;
        KeepAssets(false);
        var hasView = left.Return();
        if (!tellsHost) return;
        if (hasView) VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.exit, "");
        else VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
    }

    private static void KeepAssets(bool keeps)
    {
        if (ViewerContext.Current.Neighbours.Loader is Viewer.Loader.LoadBlueform loader) loader.isIgnoreUnloadAssets = keeps;
    }
}
