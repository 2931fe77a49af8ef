namespace Osmer.Authoring;

/// <summary>One part that came, went or was split, and what the author has decided about it.</summary>
public sealed class FbxToolModelOperaItem
{
    public string ModelName { get; init; } = "";

    public FbxToolModelOperaType DataOperaType { get; set; }

    /// <summary>The new parts that replace a split one, in the order in which they were chosen.</summary>
    public List<string> SplitModelList { get; init; } = [];

    /// <summary>The views that are to list a new part, each with its state.</summary>
    public List<FbxToolNounDefinition> NounDefinitionList { get; init; } = [];
}
