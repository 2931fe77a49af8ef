namespace Osmer.BodyTools;

/// <summary>A server's answer with levels.</summary>
public sealed record ParentChileLevel(string msg, int code, List<ParentChileLevelData>? list);
