namespace Osmer.Viewer.Scene;

/// <summary>The life of a scene, from its making to its end.</summary>
public enum OsmerSceneState
{
    Null,
    Init,
    UIInstanceAfter,
    Run,
    Back,
    Exit,
}
