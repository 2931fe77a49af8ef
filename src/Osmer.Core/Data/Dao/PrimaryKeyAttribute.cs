namespace Osmer.Core.Data;

/// <summary>Marks the member of a row record that tells its row from all others.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class PrimaryKeyAttribute : Attribute;
