namespace Osmer.Authoring;

/// <summary>A view as the tool holds it. A changed one is a copy, so lists can share them.</summary>
public sealed record FbxToolNounDefinition
{
    public string NounNo { get; init; } = "";

    public string NounName { get; init; } = "";

    public string SceneType { get; init; } = "";

    public string Label { get; init; } = "";

    public string IsDelete { get; init; } = "";

    public string SubmodelList { get; init; } = "";

    /// <summary>One of <see cref="UpdateDataTools.ModelStateList"/>: chosen for a new part, or that under which the view was found.</summary>
    public string State { get; init; } = "";
}
