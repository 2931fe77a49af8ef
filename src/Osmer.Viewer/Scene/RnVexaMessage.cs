using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

/// <summary>A host command as the functions of a scene get it.</summary>
public sealed record RnVexaMessage(SceneReactMessage MessageType, string Data);
