using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Marks the canvas of a scene as a panel.</summary>
public sealed class SceneCanvas : BasePanel;
