namespace Osmer.Content.Body;

/// <summary>How far the building of the body has come: parts done, parts in all, and the one that was finished last with what is amiss in it.</summary>
public readonly record struct BodyProgress(int Done, int Total, string Part, IReadOnlyList<string> Warnings);
