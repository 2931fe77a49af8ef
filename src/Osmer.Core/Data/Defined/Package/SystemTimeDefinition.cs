namespace Osmer.Core.Data;

/// <summary>A time window, made of stretches. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record SystemTimeDefinition(int id, List<SystemTimeSpanDefinition> spans, string des);
