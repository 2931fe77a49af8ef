namespace Osmer.Viewer.Ui;

/// <summary>Marks a clear-UI button.</summary>
public sealed class ClearBtnState : Component
{
    /// <summary>Its look while the interface is shown, and that while it is hidden.</summary>
    public IReadOnlyList<Entity> btnStates { get; init; } = [];
}
