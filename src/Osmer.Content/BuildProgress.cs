namespace Osmer.Content;

/// <summary>How far a build has come, from 0 to 1, and what it is doing.</summary>
public readonly record struct BuildProgress(double Fraction, string Doing);
