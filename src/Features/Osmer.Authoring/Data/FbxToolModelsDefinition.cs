namespace Osmer.Authoring;

/// <summary>A row of fbx_tool_models: a part of a model file.</summary>
/// <param name="ModelParentName">The part that it has replaced, when it came from a split.</param>
public sealed record FbxToolModelsDefinition(
    string FbxName, string ModelName, string BlueformName, string Parent, string ModelParentName, string UpdateTime, string IsDelete);
