namespace Osmer.Engine;

/// <summary>Plays the tracks of a model file on the objects that they are bound to; stands on the root of every set that has tracks.</summary>
/// <remarks>It waits for <see cref="Play"/>, rests while its entity is off, and stops by itself on the last moment.</remarks>
public sealed class TimelinePlayer : Component
{
    private readonly Dictionary<int, TrackBinding> bindings = [];
    private float time;
    private bool isStale;

    public IReadOnlyList<Track> Tracks { get; init; } = [];

    public float Duration => Tracks.Count == 0 ? 0f : Tracks.Max(track => track.Duration);

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds on the timeline; the objects take that pose before the frame is drawn.</summary>
    public float Time
    {
        get => time;
        set => (time, isStale) = (float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, Duration), true);
    }

    /// <summary>Says which object the track of this number moves.</summary>
    public void Bind(int track, Entity target) => bindings[track] = new TrackBinding(Tracks[track], target);

    public void Play() => IsPlaying = true;

    public void Pause() => IsPlaying = false;

    /// <summary>Ends the play and goes back to the beginning; the objects stay as they are.</summary>
    public void Stop() => (IsPlaying, time, isStale) = (false, 0f, false);

    /// <summary>Shows the pose of the present time at once.</summary>
    public void Evaluate()
    {
        isStale = false;
        foreach (var binding in bindings.Values) binding.Show(time);
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying) return;
        Time += World.Clock.FrameTime;
        IsPlaying = time < Duration;
    }

    protected override void OnLateUpdate()
    {
        if (isStale) Evaluate();
    }
}
