using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>Plays the timeline of a position's view once, slowly, and holds its last pose.</summary>
internal sealed class ProbeAnimation
{
    private const float initTime = 0.416f, playSpeed = 0.5f;

    private readonly TimelinePlayer pad;
    private readonly string sets;

    private ProbeAnimation(TimelinePlayer player, veva_noun view)
    {
        (pad, sets) = (player, view.secondLoad);
        var poses = Timelines.GetTposeList(view.nounNo);
        Timelines.BindTracks(pad, poses, poses);
        Show(initTime);
    }

    /// <summary>Nothing when the view has loaded no timeline.</summary>
    public static ProbeAnimation? Start(veva_noun view)
    {
        if (Timelines.FindSet(view.collection_b, null)?.Get<TimelinePlayer>() is { } player) return new ProbeAnimation(player, view);
        osmer_log.error_log("无当前名词的动画资源   " + view.nounNo);
        return null;
    }

    public void Advance(float seconds)
    {
        if (pad.Time < pad.Duration) Show(pad.Time + seconds * playSpeed);
    }

    /// <summary>Takes what it has moved back to its rest, and gives its sets back.</summary>
    public void Unload()
    {
        Show(0);
        LoadBlueform.instance?.UnloadAllSecondLoadedAsset(sets);
    }

    private void Show(float time)
    {
        pad.Time = time;
        pad.Evaluate();
    }
}
