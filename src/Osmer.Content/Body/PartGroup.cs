namespace Osmer.Content.Body;

/// <summary>Parts that make up one structure, such as the three pieces of the hip bone, and are shown and hidden together.
/// A loose group, such as the discs, has a name in tables and in the layer tree, but each of its parts is hidden and isolated alone.</summary>
public sealed record PartGroup(string Name, string Chinese, string English, bool Loose = false);
