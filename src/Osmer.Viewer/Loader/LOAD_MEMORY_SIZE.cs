namespace Osmer.Viewer.Loader;

/// <summary>How much memory the machine has for models.</summary>
public enum LOAD_MEMORY_SIZE
{
    LOW,
    MEDIUM,
    HIIGH,
}
