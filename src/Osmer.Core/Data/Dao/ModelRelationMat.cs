namespace Osmer.Core.Data;

/// <summary>A bone and the material that it wears among landmarks of one type.</summary>
public sealed record ModelRelationMat(string sm_name, string material_name);
