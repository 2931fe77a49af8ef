using Osmer.Information;

namespace Osmer.Courseware;

/// <summary>The viewer behind an open deck: loads views without its cover, and is put right when the deck closes.</summary>
internal sealed class ViewBehind
{
    private readonly LoadingStyle styleBefore = Cover.CurrentLoadingStyle;

    public ViewBehind()
    {
        // After going home the cover is still there.
        Cover.SetProgressPanelState(UIManager.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
        Cover.CurrentLoadingStyle = LoadingStyle.None;
        ModelDisplayWindow.DisableTouchEvent();
        KeepAssets(true);
    }

    private static ProductLoadingManager Cover => ProductLoadingManager.Instance;

    /// <param name="goesBack">False when the host has something else in mind already.</param>
    public void Restore(bool goesBack)
    {
        ModelDisplayWindow.resetFullScreen();
        ModelDisplayWindow.Close();
        // Before the cover is allowed again: going home would put it up.
        SystemManager.DispatchGameHome();
        Cover.CurrentLoadingStyle = styleBefore;
        ToolbarFeatures.Current.Pens?.OpenOrClosePenHandwriting(false, true);
        ModelMessageController.Instance.ShowMainMessageMenuTypeText = false;
        KeepAssets(false);
        if (goesBack) GoBack();
    }

    private static void KeepAssets(bool keeps)
    {
        if (ViewerContext.Current.Neighbours.Loader is Viewer.Loader.LoadBlueform loader) loader.isIgnoreUnloadAssets = keeps;
    }

    private static void GoBack()
    {
        var (bridge, scenes) = (VexaMessageManager.Instance, SceneManagement.instance);
        // With a page's view still on its way, "back" would only give that up, and stay in the view before it.
        scenes.GiveUpComing(type => type != AddScentType.BackGround);
        // The deck's views took the place of the topmost scene only; "back" would stop at one that lay below it.
        foreach (var below in scenes.SystemSceneQueue.SkipLast(1).Where(scene => !scenes.isNullScene(scene)).ToList()) scenes.RemoveSceneInBackGround(below);
        var hasNoScene = scenes.getCurrentScene() is not { } scene || scenes.isNullScene(scene);
        bridge?.ReactToPcMessage(ReactMessage.SceneReactMessage.back, "");
        // Without a scene to leave, "back" doesn't send the host home.
        if (hasNoScene) bridge?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
    }
}
