namespace Osmer.Core;

/// <summary>The video that may run before the start scene.</summary>
public interface ISplashVideo
{
    bool IsThere => false;

    /// <summary>Plays on an object; calls back when the first picture is there, and at the end.</summary>
    void Play(Entity screen, Action ready, Action ended) => ended();
}
