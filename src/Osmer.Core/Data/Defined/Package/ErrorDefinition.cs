namespace Osmer.Core.Data;

/// <summary>What an error means, and whether its code is kept from the user. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record ErrorDefinition(string des, bool unShowSub);
