namespace Osmer.Core;

/// <summary>A call that waits for its time, in real seconds since the start.</summary>
internal sealed record TickInfo(int Id, Action Method, double Time);
