namespace Osmer.Core.Data;

/// <summary>The stages of the staged animations.</summary>
public sealed class VevaAnimStageDefined() : RecordTable<VevaAnimStageDefinition>("veva_anim_stage")
{
    public static VevaAnimStageDefined GetInstance() => Loaded<VevaAnimStageDefined>();

    public List<VevaAnimStageDefinition> GetStageDefByStageNos(IReadOnlyCollection<string> stageNos) => All(stage => stageNos.Contains(stage.StageNo));

    protected override VevaAnimStageDefinition Record(DbRow row)
    {
        var (start, end) = CellText.Pair(row, "start_end_time", ',');
        return new()
        {
            StageId = row.Number("stage_id"),
            StageNo = row["stage_no"],
            StageChName = row["stage_ch_name"],
            JointIdList = row["joint_id_list"],
            AudioUrl = row["audio_url"],
            EquipList = row["equip_list"],
            StartEndTime = row["start_end_time"],
            DyIdList = row["dy_id_list"],
            CameraParams = row["camera_params"],
            Range = row["range"],
            StartTime = start,
            EndTime = end,
        };
    }

    protected override VevaAnimStageDefinition Own(VevaAnimStageDefinition record) => record with
    {
        AnimJointDefinitions = VevaAnimJointDefined.GetInstance().GetJointDefByJointNos(record.JointIdList.Split(',')),
        AnimDynamicRangeDefinitions = VevaAnimDynamicRangeDefined.GetInstance().GetJointDefByJointNos(record.DyIdList.Split(',')),
    };
}
