namespace Osmer.Core.Data;

/// <summary>Name and icon of a menu of the staged animations.</summary>
public sealed record VevaAnimMenuInfoDefinition(int MenuId, string MenuNo, string MenuChName, string MenuIconUrl);
