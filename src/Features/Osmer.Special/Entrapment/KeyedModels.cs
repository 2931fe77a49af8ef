namespace Osmer.Special;

/// <summary>Model files that a page brings along by their keys and gives back when it is left, whether they have arrived or not.</summary>
internal sealed class KeyedModels
{
    private readonly PartSetStore store = new();
    private List<PartSetHandle> handles = [];

    /// <summary>The roots of those that have arrived.</summary>
    public List<Entity> Roots { get; } = [];

    /// <summary>Some are asked for, or there.</summary>
    public bool IsInUse => handles.Count > 0;

    public bool IsLoading { get; private set; }

    /// <summary>Replaces what is there, and calls back when each key has arrived or failed.</summary>
    public void Load(IEnumerable<string> keys, Entity parent, Action done)
    {
        Release();

        // Keys come with the content from a server: they must not lead out of the folder.
        IsLoading = true;
        handles = [.. keys.Select(key => store.Load(Path.Combine(ViewerContext.Current.ModelFolder, Path.GetFileName(key) + ".glb")))];
        Tick.StartTasklingInvoke(Await(handles, parent, done));
    }

    public void Release()
    {
        foreach (var root in Roots) root.DestroyNow();
        foreach (var handle in handles) handle.Release();
        Roots.Clear();
        (handles, IsLoading) = ([], false);
    }

    public void Show(bool isShown) => Roots.ForEach(root => root.SetActive(isShown));

    private IEnumerator<Step?> Await(List<PartSetHandle> asked, Entity parent, Action done)
    {
        foreach (var handle in asked)
        {
            yield return Step.Of(handle.Task);
            if (handles != asked) yield break;
            if (handle.Set is { } set) Roots.Add(set.Instantiate(parent.World, parent));
            else EngineLog.Error($"The model '{Path.GetFileName(handle.Path)}' can't be loaded: {handle.Error?.Message}");
        }

        IsLoading = false;
        done();
    }
}
