namespace Osmer.Core.Data;

/// <summary>A level above the single structures, such as a group of muscles, with its own names and text.</summary>
public sealed class ResModelParentDefinition
{
    public string id = "";
    public string name = "";
    public string ch_name = "";
    public string description = "";
    public string en_name = "";
    public string parent_name = "";
    public string sort = "";

    /// <summary>The parts of the level, comma-separated.</summary>
    public string load_model_list = "";

    /// <summary>From which side people know it, in the words that mark single parts; nothing where any side will do.</summary>
    public string seen = "";

    /// <summary>Those of the parts that tell where a passage lies, through which the others lead on; nothing where all do.</summary>
    public string place = "";
}
