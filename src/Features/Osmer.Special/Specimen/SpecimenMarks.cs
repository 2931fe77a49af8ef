namespace Osmer.Special;

/// <summary>Which numbers stand beside a specimen, with commas between their points, and the point that is picked.</summary>
internal sealed record SpecimenMarks(string Shown, string? Picked);
