/*
 * Ends the loader's work for one scene. StopAll first drops what still waits through ClearAll,
 * then calls back at once if nothing is in flight. Otherwise the callback stays in stops until
 * RunStops empties it.
 */
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Scenes that leave while the loader works for them: they wait until what is in flight has landed.</summary>
public sealed partial class LoadBlueform
{
    private readonly List<(BaseOsmerScene? Scene, Action? Completed)> stops = [];
    private BaseOsmerScene? errorScene;

    void IModelLoader.StopAll() => StopAll(null, null);

    public void StopAll(BaseOsmerScene? scene, Action? stopCompleted)
    {
        EngineLog.Write("loadblueform stop all");
        ClearAll(scene);
        if (!IsWorking)
        {
            stopCompleted?.Invoke();
            return;
        }

        stops.Add((scene, stopCompleted));
        // A download for another scene runs on, though this stop has been queued all the same.
        if (workDownloadItem is not null && workDownloadItem.OsmerScene == scene) transfer?.Cancel();
    }

    public void ClearAll(BaseOsmerScene? scene)
    {
        clearDownloading(scene);
        clearLoading(scene);
        SystemCacheTasks.RemoveAll(task => task.Scene == scene);
        PriorityTaskList.RemoveAll(task => task.ModelView.Scene == scene);
        if (!hasError || errorScene != scene) return;
        (hasError, errorScene) = (false, null);
        HideCover();
    }

    private void clearLoading(BaseOsmerScene? scene)
    {
        EngineLog.Write("clearLoading...");
        // A null scene matches the items that have no view, not every item.
        currentEmergencyLoadList.RemoveAll(item => item.modelView?.Scene == scene);
        currentNormalLoadList.RemoveAll(item => item.modelView?.Scene == scene);
    }

    private void RunStops()
    {
        // Copied and emptied before the callbacks run, so a stop that one of them asks for is kept
        // for the next round.
        var waiting = stops.ToArray();
        stops.Clear();
        foreach (var (scene, completed) in waiting)
        {
            // Items may have been queued for the scene since StopAll cleared it.
            clearLoading(scene);
            if (completed is not null) Guard.Run(completed, "what waited for the loader to stop");
        }
    }
}
