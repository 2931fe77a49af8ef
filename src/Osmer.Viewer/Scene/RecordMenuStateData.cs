namespace Osmer.Viewer.Scene;

/// <summary>The state of one menu at one moment; what is in it is the menu's own business.</summary>
public sealed record RecordMenuStateData(FunctionID MenuId, object? Data);
