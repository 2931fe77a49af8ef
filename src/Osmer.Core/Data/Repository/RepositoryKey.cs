namespace Osmer.Core.Data;

/// <summary>Marks the key of a record. Nothing in this program applies it; it is there for later modules and hosts.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RepositoryKey : Attribute;
