namespace Osmer.Courseware;

/// <summary>What a step tells a sound or a film.</summary>
public enum PPTCall
{
    play,
    togglePause,
    stop,
}
