namespace Osmer.Special;

/// <summary>The texts of a structure in the circulation view.</summary>
public sealed class CirculatorySubmodelDefinition : SubmodelDefinition
{
    /// <summary>The part of the body whose texts are shown instead, or empty.</summary>
    public string relativedName { get; init; } = "";
}
