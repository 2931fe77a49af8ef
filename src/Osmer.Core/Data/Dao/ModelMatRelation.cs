namespace Osmer.Core.Data;

/// <summary>The materials of a bone in a kind of view: as it is, lit, and faded.</summary>
public sealed record ModelMatRelation(string sm_name, string normal_mat, string higtlight_mat, string translucent_mat);
