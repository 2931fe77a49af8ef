using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer;

/// <summary>All places where the entry of a feature registers what it brings.</summary>
public sealed class Wiring(Neighbours neighbours)
{
    /// <summary>What the core and other features ask of it.</summary>
    public Neighbours Neighbours { get; } = neighbours;

    /// <summary>Its views, functions, recipes and answers to requests.</summary>
    public SceneFeatures Scenes { get; } = SceneFeatures.Current;

    /// <summary>What its modules do in the views that have no scene.</summary>
    public OlderViews OlderViews { get; } = OlderViews.Current;

    public HostCommands Commands { get; } = HostCommands.Current;

    public PanelClasses Panels { get; } = PanelClasses.Current;
}
