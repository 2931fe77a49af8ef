namespace Osmer.Viewer.Scene;

/// <summary>An acupuncture view, which shows either the skin with its lines or the anatomy below them.</summary>
public interface IAcuAnatomyView
{
    /// <summary>The anatomy is shown.</summary>
    bool AnatomyFlag { get; }
}
