namespace Osmer.Viewer.Models;

/// <summary>Something around the parts that doesn't follow from how they are shown, so undo and redo bring it back as it was.</summary>
public interface IBroughtBack
{
    /// <summary>How it was at the end of the last frame: a step may have changed it before it is recorded.</summary>
    object Look { get; }

    void BringBack(object look);
}
