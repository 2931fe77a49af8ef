namespace Osmer.Core.Data;

/// <summary>The joints of the stages.</summary>
public sealed class VevaAnimJointDefined() : RecordTable<VevaAnimJointDefinition>("veva_anim_joint")
{
    public static VevaAnimJointDefined GetInstance() => Loaded<VevaAnimJointDefined>();

    public List<VevaAnimJointDefinition> GetJointDefByJointNos(IReadOnlyCollection<string> jointNos) => All(joint => jointNos.Contains(joint.JointNo));

    protected override VevaAnimJointDefinition Record(DbRow row) => new()
    {
        JointId = row.Number("joint_id"),
        JointNo = row["joint_no"],
        JointChName = row["joint_ch_name"],
        JointCondition = row["joint_condition"],
        CameraParams = row["camera_params"],
        MenuDataIdList = row["menu_data_id_list"],
    };

    protected override VevaAnimJointDefinition Own(VevaAnimJointDefinition record) =>
        record with { MenuDataDefinitions = VevaAnimMenuDataDefined.GetInstance().GetMenuDataDefByMenuDataNos(record.MenuDataIdList.Split(',')) };
}
