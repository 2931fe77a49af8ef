namespace Osmer.Core;

/// <summary>The section through an acupoint that has the place of the body.</summary>
/// <param name="Number">By which it is known.</param>
/// <param name="Structure">The key of the one that is picked in it.</param>
/// <param name="Scale">How much it is enlarged.</param>
/// <param name="X">Where its middle was moved to.</param>
/// <param name="Y">The same, downwards.</param>
public sealed record SectionChoice(string Number, string? Structure, float Scale, float X, float Y);
