namespace Osmer.Special;

/// <summary>What a view without a scene shows in the place of its body: one of the two.</summary>
internal sealed record ShownInstead(OralSectionChoice? Section, ShownStructure? Structure);
