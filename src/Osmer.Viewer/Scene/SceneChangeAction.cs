namespace Osmer.Viewer.Scene;

/// <summary>The direction of a page change.</summary>
public enum SceneChangeAction
{
    Enter,
    Back,
}
