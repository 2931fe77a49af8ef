namespace Osmer.Core.Data;

/// <summary>A stretch of time; its type says what the numbers of its ends mean.</summary>
public sealed record SystemTimeSpanDefinition(int id, SystemTimeType type, int[] start, int[] end);
