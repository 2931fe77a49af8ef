using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>The request of a scene: items that are ready to load, each with an instance of its own.</summary>
internal sealed class ItemRequest(List<LoadListItem> emergency, List<LoadListItem> normal, Action completed, LoadedAssets assets)
    : LoadRequest(completed)
{
    public override bool Enqueue(LoadQueues queues, LoadListItem? inFlight)
    {
        if (OlderViews.Current.IsOpen && SceneManagement.instance.getPreScene() is not null)
        {
            // The user comes back to that view, so its sets stay.
            OlderViews.Current.Cover();
        }
        else if (SceneManagement.instance.getPreScene()?.SceneType == SceneManagement.NullType)
        {
            osmer_log.osmer_write_log("ready to unload asset...");
            assets.UnloadAllBut(emergency.Concat(normal).Select(item => item.assetName));
        }

        var rest = queues.SetAside(LOAD_FLAG.NORMAL_END);
        osmer_log.osmer_write_log("ready current loadlist data ...");
        queues.Emergency.AddRange(emergency);
        queues.Normal.AddRange([.. normal, .. rest]);
        queues.Emergency.LastOrDefault()?.SetLoadFlagEnd(true);
        queues.Normal.LastOrDefault()?.SetLoadFlagEnd(false);
        if (inFlight is not null) inFlight.flag = LOAD_FLAG.NORMAL_NOEND;
        return queues.Emergency.Count > 0;
    }
}
