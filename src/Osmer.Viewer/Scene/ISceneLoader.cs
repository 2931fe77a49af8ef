using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Scene;

/// <summary>The load scheduler, as the scenes and their views use it. What is here by itself loads nothing and is always done.</summary>
public interface ISceneLoader
{
    /// <summary>
    /// Loads the items, the emergency ones first, and calls back when these are in place.
    /// <paramref name="stime"/> -1 lets the request wait while the loader is busy.
    /// </summary>
    void LoadModelforView(
        List<LoadListItem> emergencyList, List<LoadListItem> normalList, List<DownloadFileInfo> downloadList, Action emergencyCompleted, long stime)
    {
        emergencyCompleted();
        foreach (var item in emergencyList.Concat(normalList).Where(item => item.IsLastOne)) item.modelView?.Scene.AllAssetsLoaded();
    }

    /// <summary>The loader is at work on something of this scene right now.</summary>
    bool IsDownloadingOrLoading(BaseOsmerScene? scene) => false;

    /// <summary>Stops all work for the scene and calls back once it has stopped.</summary>
    void StopAll(BaseOsmerScene? scene, Action? stopCompleted) => stopCompleted?.Invoke();

    /// <summary>Drops what the scene still waits for.</summary>
    void ClearAll(BaseOsmerScene? scene)
    {
    }

    /// <summary>Loads these sets for a view before all others and calls back when they are in place.</summary>
    void PriorityLoadAssets(BaseModelView modelView, List<string> assetList, Action? loaded) => loaded?.Invoke();

    /// <summary>Gives back the instance that was loaded for an item.</summary>
    void UnloadSecondLoadedAsset(LoadListItem item)
    {
    }

    /// <summary>The base scene stands and has nothing to load: views may be opened from now on.</summary>
    void BaseSceneIsReady() => VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.vexaReady, "");
}
