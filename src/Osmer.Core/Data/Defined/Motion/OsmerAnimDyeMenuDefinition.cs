namespace Osmer.Core.Data;

/// <summary>A role in which muscles are dyed, with the muscles that have it in one animation.</summary>
public sealed record OsmerAnimDyeMenuDefinition
{
    public int DyeId { get; set; }
    public string DyeName { get; set; } = "";

    /// <summary>Names the dye, and the role whatever the language.</summary>
    public string DyeModelMatSuffix { get; set; } = "";

    public string IconUrl { get; set; } = "";
    public string IsDelete { get; set; } = "";
    public string UpdateTime { get; set; } = "";
    public List<string> ModelNameList { get; set; } = [];

    /// <summary>Filled by whoever shows the menu.</summary>
    public Dictionary<string, SubmodelDefinition> ModelInfoDic { get; set; } = [];
}
