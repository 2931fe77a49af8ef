namespace Osmer.Core.Data;

/// <summary>The menus of a view and their layers, as the view's row lists them.</summary>
public sealed record RightMenuRmListDefinition(string nounNo, string rmList, string rmLayerList);
