namespace Osmer.Viewer.Scene;

/// <summary>What becomes of the scenes below when a scene is added.</summary>
public enum AddScentType
{
    Null,
    Overlay,
    ReplaceCurrent,
    ExittoNull,
    ExitOtherSameNameScene,
    BackGround,
}
