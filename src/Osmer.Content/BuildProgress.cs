namespace Osmer.Content;

/// <summary>How far a build has come, from 0 to 1, what it is doing, and what its author should know.</summary>
public readonly record struct BuildProgress(double Fraction, string Doing, IReadOnlyList<string>? Warnings = null)
{
    /// <summary>A model file with the bones alone, told once and long before the end of a build that has much to do.</summary>
    public string? Skeleton { get; init; }

    /// <summary>Another start builds, and this one waits for it.</summary>
    public bool IsElsewhere { get; init; }
}
