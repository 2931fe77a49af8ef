using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>The items that wait for their turn, in the order in which they will load.</summary>
internal sealed class LoadQueues
{
    private readonly List<PriorityLoadTask> PriorityTaskList = [];

    /// <summary>Without these a view can't begin.</summary>
    public List<LoadListItem> Emergency { get; } = [];

    /// <summary>These load behind the running view.</summary>
    public List<LoadListItem> Normal { get; } = [];

    public IEnumerable<LoadListItem> All => Emergency.Concat(Normal);

    public LoadListItem? TakeNext() => TakeNext(Emergency) ?? TakeNext(Normal);

    /// <summary>Takes everything out of the queues; it goes on behind the new request.</summary>
    public List<LoadListItem> SetAside(LOAD_FLAG flag)
    {
        List<LoadListItem> rest = [.. Emergency, .. Normal];
        foreach (var item in rest) item.flag = flag;
        Emergency.Clear();
        Normal.Clear();
        return rest;
    }

    /// <summary>Puts the task's assets before all other normal ones.</summary>
    public void Prefer(PriorityLoadTask task)
    {
        PriorityTaskList.Add(task);
        var first = Normal.Where(item => item.modelView == task.ModelView && task.AssetList.Contains(item.assetName)).Reverse().ToList();
        Normal.RemoveAll(first.Contains);
        Normal.InsertRange(0, first);
    }

    public void TellPriorityTasks(LoadListItem item)
    {
        foreach (var task in PriorityTaskList.Where(task => task.ModelView == item.modelView).Reverse().ToList())
            Guard.Run(() => task.Remove(item.assetName), "what waited for assets that load first");
        PriorityTaskList.RemoveAll(task => task.AssetList.Count == 0);
    }

    public void ClearPriorityTasks(BaseOsmerScene? scene) => PriorityTaskList.RemoveAll(task => task.ModelView.Scene == scene);

    public void clearLoading(BaseOsmerScene? scene)
    {
        EngineLog.Write("clearLoading...");
        Emergency.RemoveAll(item => item.modelView?.Scene == scene);
        Normal.RemoveAll(item => item.modelView?.Scene == scene);
    }

    /// <summary>The next item whose view still wants it.</summary>
    private static LoadListItem? TakeNext(List<LoadListItem> queue)
    {
        while (queue.Count > 0)
        {
            var item = queue[0];
            queue.RemoveAt(0);
            if (!item.IsNewFramework || item.modelView is not null) return item;
        }

        return null;
    }
}
