namespace Osmer.Core.Data;

/// <summary>A time window, made of stretches.</summary>
public sealed record SystemTimeDefinition(int id, List<SystemTimeSpanDefinition> spans, string des);
