namespace Osmer.Special;

/// <summary>Which section of a structure is shown.</summary>
/// <param name="Plane">As the rows name it.</param>
internal sealed record PlaneChoice(string Plane);
