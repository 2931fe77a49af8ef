namespace Osmer.Viewer.Scene;

/// <summary>Brings the tables that a view needs up to date: before it opens, or behind it while the server is silent.</summary>
internal sealed class SceneUpdates
{
    private const string ViewsKey = "veva_noun_update";
    private const string MotionKey = "yoga_kf_sport_update";
    private const string BodyKey = "bottom_data_update";

    private static readonly Dictionary<string, string[]> Tables = new()
    {
        [ViewsKey] = ["veva_noun"],
        [MotionKey] = ["osmer_anim_info", "veva_yoga_description", "res_relation", "res_web"],
        [BodyKey] = ["res_relation", "res_web"],
    };

    /// <summary>The updates that nobody waits for, by their key.</summary>
    private readonly Dictionary<string, Routine> behind = [];

    /// <summary>Ends when the view may open, also when there is no server. Disposing of it gives its requests up.</summary>
    /// <param name="appId">The view.</param>
    /// <param name="isAwaited">Somebody looks at the cover meanwhile.</param>
    public IEnumerator<Step?> Before(string appId, bool isAwaited)
    {
        var known = SceneManagement.instance.GetNounDBData(appId);
        List<string> keys = [ViewsKey, .. SideKeys(known)];
        // A view that is new may well need parts and files that are new too.
        if (known is null || !DbUpdater.HasStartUpdate) keys.Add(DbUpdater.StartKey);
        if (known is not null && ServerWatch.Current.IsSilent)
        {
            keys.ForEach(RunBehind);
            yield return null;
            yield break;
        }

        var running = keys.ConvertAll(key => Run(key, isAwaited));
        try
        {
            yield return Step.Until(() => running.TrueForAll(update => update.IsDone));
            // Only now is it known what kind of view a new one is.
            running = [.. SideKeys(SceneManagement.instance.GetNounDBData(appId)).Except(keys).Select(key => Run(key, isAwaited))];
            foreach (var update in running) yield return update;
        }
        finally
        {
            foreach (var update in running) update.Stop();
        }
    }

    private static string[] SideKeys(veva_noun? view) => view?.sceneType switch
    {
        "YOGA_ANIMATION" or "SPORT_ANIMATION" or "KF_ANIMATION" => [MotionKey],
        "MODELS" or "Oral" => [BodyKey],
        _ => [],
    };

    private void RunBehind(string key)
    {
        if (behind.GetValueOrDefault(key) is not { IsDone: false }) behind[key] = Run(key, isAwaited: false);
    }

    /// <summary>Takes the place of an update that runs behind, which might wait for a long time yet.</summary>
    private Routine Run(string key, bool isAwaited)
    {
        if (behind.Remove(key, out var unhurried)) unhurried.Stop();
        return Tick.StartTasklingInvoke(key == DbUpdater.StartKey
            ? DbUpdater.StartUpdate(() => { }, isAwaited)
            : new DbUpdater { updateKey = key, IsAwaited = isAwaited }.DbUpdate(Tables[key], () => { }));
    }
}
