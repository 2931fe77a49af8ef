namespace Osmer.Engine;

/// <summary>The flat face of a cut.</summary>
/// <param name="Closing">Fits the surface exactly, so that the solid can be cut again. A sheet stays open and has none.</param>
/// <param name="Picture">What is drawn and tapped.</param>
public sealed record CutFace(Mesh? Closing, Mesh Picture);
