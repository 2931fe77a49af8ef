namespace Osmer.Core.Data;

/// <summary>One stage of an animation.</summary>
public sealed record VevaAnimStageDefinition
{
    public int StageId { get; set; }
    public string StageNo { get; set; } = "";
    public string StageChName { get; set; } = "";

    /// <summary>The numbers of its joints, not their ids.</summary>
    public string JointIdList { get; set; } = "";

    public string AudioUrl { get; set; } = "";
    public string EquipList { get; set; } = "";
    public string StartEndTime { get; set; } = "";

    /// <summary>The numbers of its ranges, not their ids.</summary>
    public string DyIdList { get; set; } = "";

    public string CameraParams { get; set; } = "";
    public string Range { get; set; } = "";
    public float StartTime { get; set; }
    public float EndTime { get; set; }
    public List<VevaAnimJointDefinition> AnimJointDefinitions { get; set; } = [];
    public List<VevaAnimDynamicRangeDefinition> AnimDynamicRangeDefinitions { get; set; } = [];
}
