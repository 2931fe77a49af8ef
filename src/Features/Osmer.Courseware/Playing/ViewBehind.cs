using Osmer.Information;

namespace Osmer.Courseware;

/// <summary>The viewer behind an open deck: loads views without its cover, and is put right when the deck closes.</summary>
internal sealed class ViewBehind
{
    private readonly LoadingStyle styleBefore = Cover.CurrentLoadingStyle;

    /// <param name="left">The view that waited behind the deck before this one, if there was one.</param>
    public ViewBehind(ViewAside? left)
    {
        // While its view is still in front, which then comes back without it.
        ToolbarFeatures.Current.EndAR();
        if (left is null) left = new ViewAside();
        else left.Wait();
        Left = left;
        // After going home the cover is still there.
        Cover.SetProgressPanelState(UIManager.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
        Cover.CurrentLoadingStyle = LoadingStyle.None;
        ModelDisplayWindow.DisableTouchEvent();
        KeepAssets(true);
    }

    /// <summary>What the user has left for the slides.</summary>
    public ViewAside Left { get; }

    private static ProductLoadingManager Cover => ProductLoadingManager.Instance;

    /// <param name="makesWay">Something else takes the screen already, and the host knows.</param>
    public void Restore(bool makesWay)
    {
        ModelDisplayWindow.resetFullScreen();
        ModelDisplayWindow.Close();
        // Before the cover is allowed again: going home would put it up. It would also end a view without a scene.
        if (!OlderViews.Current.IsAside) SystemManager.DispatchGameHome();
        Cover.CurrentLoadingStyle = styleBefore;
        ToolbarFeatures.Current.Pens?.OpenOrClosePenHandwriting(false, true);
        ModelMessageController.Instance.ShowMainMessageMenuTypeText = false;
        KeepAssets(false);
        if (makesWay)
        {
            Left.MakeWay();
        }
        else if (Left.Return())
        {
            SceneCommands.TellClosed(nameof(Viewer.Ui.Stack.UIPanelType.PptPlayer));
        }
        else
        {
            VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
            VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.exit, "");
        }
    }

    private static void KeepAssets(bool keeps)
    {
        if (ViewerContext.Current.Neighbours.Loader is Viewer.Loader.LoadBlueform loader) loader.isIgnoreUnloadAssets = keeps;
    }
}
