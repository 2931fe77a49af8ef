namespace Osmer.Viewer.Loader;

/// <summary>Whether the start-up view stands yet.</summary>
public enum LOAD_PHASE
{
    INIT,
    NORMAL,
}
