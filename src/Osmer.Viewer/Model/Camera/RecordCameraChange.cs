namespace Osmer.Viewer.Models;

/// <summary>The camera texts before and after one move of the body, for undo and redo.</summary>
public sealed record RecordCameraChange(string past, string current);
