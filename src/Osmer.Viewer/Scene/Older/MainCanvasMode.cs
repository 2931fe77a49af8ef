namespace Osmer.Viewer.Scene;

/// <summary>How much of the main toolbar a view without a scene has.</summary>
public enum MainCanvasMode
{
    Whole,

    /// <summary>Without cursor, quick hide, bookmarks and labels.</summary>
    Restricted,

    /// <summary>The view's module brings all buttons itself.</summary>
    Hidden,
}
