namespace Osmer.Core.Data;

/// <summary>What an error means, and whether its code is kept from the user.</summary>
public sealed record ErrorDefinition(string des, bool unShowSub);
