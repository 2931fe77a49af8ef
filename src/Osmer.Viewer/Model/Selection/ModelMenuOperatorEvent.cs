namespace Osmer.Viewer.Models;

/// <summary>A command on the selected parts: the selection as it was before, and as it is.</summary>
public sealed record ModelMenuOperatorEvent(SelectionInformation LastSelection, SelectionInformation CurrentSelection);
