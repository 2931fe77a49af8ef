namespace Osmer.Viewer.Scene;

/// <summary>A command that came before its receiver ran.</summary>
public readonly record struct CacheMessageData(FunctionID source, SceneMessageCMD cmd, object? para);
