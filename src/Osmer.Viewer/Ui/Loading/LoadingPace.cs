using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Ui;

/// <summary>Tells the world while a view is on its way, so that the time goes into loading it and not into pictures of half of it.</summary>
internal sealed class LoadingPace : Component
{
    protected override void OnLateUpdate()
    {
        var (cover, state) = (ProductLoadingManager.Instance, LoadBlueform.instance?.loadState);
        // A download or an error can stand for minutes.
        World.IsLoading = state == LOAD_STATE.LOADING || (cover.IsShown && !cover.ShowsTrouble && state != LOAD_STATE.DOWNLOADING);
    }
}
