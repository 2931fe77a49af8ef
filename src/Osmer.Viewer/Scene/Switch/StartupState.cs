namespace Osmer.Viewer.Scene;

/// <summary>How far a view on its way has come.</summary>
public enum StartupState
{
    /// <summary>The loader must not be disturbed.</summary>
    WaitsForLoader,

    /// <summary>Its rows are brought up to date; then it gets its scene.</summary>
    Updates,

    /// <summary>Its scene is made and waits for those before it.</summary>
    WaitsForStack,
}
