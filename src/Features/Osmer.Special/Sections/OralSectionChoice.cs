namespace Osmer.Special;

/// <summary>A structure of the mouth that is shown cut, and the plane.</summary>
internal sealed record OralSectionChoice(string Structure, string Plane);
