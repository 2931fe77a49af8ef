namespace Osmer.Core.Data;

/// <summary>A joint that moves in a stage.</summary>
public sealed record VevaAnimJointDefinition
{
    public int JointId { get; set; }
    public string JointNo { get; set; } = "";
    public string JointChName { get; set; } = "";
    public string JointCondition { get; set; } = "";
    public string CameraParams { get; set; } = "";

    /// <summary>The numbers of its menu entries, not their ids.</summary>
    public string MenuDataIdList { get; set; } = "";

    public List<VevaAnimMenuDataDefinition> MenuDataDefinitions { get; set; } = [];
}
