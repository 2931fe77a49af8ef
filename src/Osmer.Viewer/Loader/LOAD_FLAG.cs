namespace Osmer.Viewer.Loader;

/// <summary>The role of an item in the request that it belongs to.</summary>
public enum LOAD_FLAG
{
    FIRSTFIRST,
    EMERGENCY_END,
    NORMAL_END,
    EMERGENCY_NOEND,
    NORMAL_NOEND,
}
