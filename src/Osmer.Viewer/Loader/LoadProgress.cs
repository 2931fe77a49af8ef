/*
 * Works out the cover's percentage from the emergency items that have ended. Begin sets the total,
 * then ItemBegins and ItemEnds enclose each load. Between the two a timer nudges the bar, so it
 * moves during a long load.
 */
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>How far the items are that a view waits for, as the cover's bar shows it.</summary>
internal sealed class LoadProgress(LoaderCover cover)
{
    private const string ProgressTimer = "LoadTaskProgressCheck";
    private const float ProgressTime = 0.5f;

    private LoadListItem? current;
    private int count;
    private float finished;

    /// <summary>Somebody waits behind the cover.</summary>
    public bool IsAwaited { get; set; }

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    public void Begin(int emergencyCount) => (count, finished) = (emergencyCount, 0);

    public void ItemBegins(LoadListItem item)
    {
        current = item;
        Timers.registerOnetimeTimer(ProgressTimer, ProgressTime, AutoUpdateProgress);
        if (count > 0) cover.Percent = finished / count;
    }

    public void ItemEnds(LoadListItem item)
    {
        Timers.cancelOnetimeTimer(ProgressTimer);
        // Other flags, such as NORMAL_END, add nothing to the share.
        if (item.flag is LOAD_FLAG.FIRSTFIRST or LOAD_FLAG.EMERGENCY_END or LOAD_FLAG.EMERGENCY_NOEND) finished++;
        if (IsAwaited)
        {
            if (count > 0) cover.Percent = finished / count;
            SendLoadProgress(count > 0 ? cover.Percent : 1);
        }

        // Cleared only now, because SendLoadProgress takes the scene from it.
        current = null;
    }

    private void SendLoadProgress(float progress)
    {
        osmer_log.osmer_write_log($"model load progress {progress * 100}");
        if (current?.modelView?.Scene is { } scene && scene == SceneManagement.instance.getCurrentScene()) cover.ShowProgress(LOAD_STATE.LOADING, progress);
    }

    /// <summary>The bar creeps towards the share that the item in flight will reach.</summary>
    private void AutoUpdateProgress()
    {
        if (IsAwaited && count > 0)
        {
            // With 1 of 4 items finished the bar starts at 0.25 and its limit is 0.5: the last
            // step goes from 0.48 to about 0.49, which leaves the limit itself to ItemEnds.
            if (cover.Percent + 0.015f < (finished + 1) / count) cover.Percent += 0.01f;
            SendLoadProgress(cover.Percent);
        }

        // The timer fires once, so it is set again here until ItemEnds cancels it.
        Timers.registerOnetimeTimer(ProgressTimer, ProgressTime, AutoUpdateProgress);
    }
}
