namespace Osmer.BodyTools;

/// <summary>A server's answer with levels. It is for a server that recognises pictures or keeps levels.</summary>
public sealed record ParentChileLevel(string msg, int code, List<ParentChileLevelData>? list);
