namespace Osmer.Viewer.Models;

/// <summary>The parts that were chosen in a menu, and the structure that they belong to there.</summary>
public sealed record ModelsSelectBackEvent(string? ParentModelName, string? CurrentModelName, List<string> ModelNameList);
