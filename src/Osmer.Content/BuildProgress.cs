namespace Osmer.Content;

/// <summary>How far a build has come, from 0 to 1, what it is doing, and what its author should know.</summary>
public readonly record struct BuildProgress(double Fraction, string Doing, IReadOnlyList<string>? Warnings = null);
