namespace Osmer.Viewer.Scene;

/// <summary>The coarse state of the scene manager, kept for the log.</summary>
public enum SceneState
{
    NULL,
    Init,
    Working,
    Idle,
}
