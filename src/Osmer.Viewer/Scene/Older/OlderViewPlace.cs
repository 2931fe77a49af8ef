namespace Osmer.Viewer.Scene;

/// <summary>How a view without a scene is recorded.</summary>
public enum OlderViewPlace
{
    Main,

    /// <summary>Over a main view, which comes back when it is left.</summary>
    Sub,

    /// <summary>Not at all: no row may have the type.</summary>
    None,
}
