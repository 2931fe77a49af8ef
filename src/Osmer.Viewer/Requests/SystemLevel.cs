namespace Osmer.Viewer.Requests;

/// <summary>Asks the menu of body systems for so many layers of one system, named by its number or by its place from 0.</summary>
public sealed record SystemLevel(int? RmId, int? Place, int Level);
