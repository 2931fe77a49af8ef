namespace Osmer.Special;

/// <summary>What is shown of a muscle that stands alone on its bones.</summary>
internal sealed record OriginChoice(bool IsMuscleHidden, bool HasLines, bool HasOrigin, bool HasInsertion);
