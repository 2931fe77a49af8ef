namespace Osmer.Viewer.Scene;

/// <summary>A scene that waits for its start.</summary>
public sealed record SceneStartup(BaseOsmerScene Scene, AddScentType AddType);
