namespace Osmer.Special;

/// <summary>What the three switches show with a trigger point.</summary>
internal sealed record TriggerChoice(bool HasMuscles, bool HasSkin, bool HasPain);
