namespace Osmer.Viewer.Scene;

/// <summary>How a scene is left.</summary>
public enum ExitMode
{
    Null,
    remove,
    removeToPPTPlay,
    removeToModelLib,
    showTip,
}
