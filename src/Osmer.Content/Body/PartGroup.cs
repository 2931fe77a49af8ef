namespace Osmer.Content.Body;

/// <summary>Parts that make up one structure, such as the three pieces of the hip bone, and are shown and hidden together.</summary>
public sealed record PartGroup(string Name, string Chinese, string English);
