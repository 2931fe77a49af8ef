namespace Osmer.Core.Data;

/// <summary>A stretch of time; its type says what the numbers of its ends mean. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record SystemTimeSpanDefinition(int id, SystemTimeType type, int[] start, int[] end);
