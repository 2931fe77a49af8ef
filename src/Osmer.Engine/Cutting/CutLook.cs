namespace Osmer.Engine;

/// <summary>How a solid looks inside. Colours are amounts of light, as vertices have them.</summary>
/// <param name="Inside">The colour of the face.</param>
/// <param name="Rim">The colour along its border: the hard shell of a bone, the sheath of a muscle.</param>
/// <param name="RimWidth">In metres.</param>
public readonly record struct CutLook(uint Inside, uint Rim, float RimWidth);
