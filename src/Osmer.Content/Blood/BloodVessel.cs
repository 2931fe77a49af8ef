namespace Osmer.Content.Blood;

/// <summary>A vessel within the tree of its blood.</summary>
/// <param name="Course">Which of the given courses it is.</param>
/// <param name="Rows">Places and radii, beginning at the end that is nearer to the root.</param>
/// <param name="Ways">For each row the millimetres along the vessels from the root.</param>
/// <param name="Before">The course that it branches from; -1 for one that begins at a root.</param>
public sealed record BloodVessel(int Course, IReadOnlyList<float[]> Rows, float[] Ways, int Before);
