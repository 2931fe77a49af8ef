namespace Osmer.Module;

/// <summary>A panel for the search for a floor; it has nothing of its own.</summary>
public sealed class ARTracking : BasePanel;
