namespace Osmer.Core.Data;

/// <summary>Name and icon of the menu of a body system.</summary>
public sealed record RightMenuInfoDefinition(int RmId, string RmName, string NormalImgUrl);
