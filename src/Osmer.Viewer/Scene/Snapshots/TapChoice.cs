namespace Osmer.Viewer.Scene;

/// <summary>A tap on something that a module brings: its command, and the name of what was tapped. Both are missing while nothing is.</summary>
internal sealed record TapChoice(SceneMessageCMD? Command, string? Name);
