using System.Numerics;
using System.Text.Json;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Adds the overview of the joints, and for each joint a view with its text and its movements.</summary>
internal sealed class JointViewRows(AnimationRows rows)
{
    private const string Overview = "GJYD0001", SceneType = "GJYD";
    private const int Shown = -1;

    /// <summary>Bones and what joins them, without fasciae and the bands that only hold tendons or flesh: these hang across the picture like straps and hide the joint.</summary>
    private const string Parts =
        "set=GG set=rendai&system=骨连结 BaiXian:0 GangWeiRenDai:0 QiaJingShu_*:0 XiongYaoJinMo_*:0 MaoZhuangJianMo:0 " +
        "ZhangJianMo_*:0 ShouZhiChiDai_*:0 ZuDiJianMo_*:0 ZuZhiChiDai_*:0 FeiGuJiZhiChiDai_*:0 QuJiZhiChiDai_Zu_*:0";

    /// <summary>So far around a joint its picture reaches; millimetres.</summary>
    private const float Around = 60;

    public void AddAll(List<JointView> joints)
    {
        AddView(
            new Dictionary<string, string>
            {
                ["nounNo"] = Overview,
                ["nounName"] = "关节运动",
                ["nounName@en"] = "Joint movements",
                ["submodelList"] = AnimationRows.Bones,
            },
            joints);
        joints.ForEach(Add);
    }

    private void AddView(Dictionary<string, string> row, List<JointView> marked)
    {
        var states = rows.States(row["submodelList"], "");
        marked.ForEach(joint => states[joint.Number] = Shown);
        row["sceneType"] = SceneType;
        rows.Named("veva_noun").Add(
            row, stored: new Dictionary<string, string> { ["submodelList"] = JsonSerializer.Serialize(states), ["secondLoad"] = $"GG,rendai,{JointView.MarkerSet}" });
    }

    private void Add(JointView joint)
    {
        // Whoever opens it by its number finds the joint marked, as in the overview.
        AddView(
            new Dictionary<string, string>
            {
                ["nounNo"] = joint.Number,
                ["nounName"] = joint.Name.Chinese,
                ["nounName@en"] = joint.Name.English,
                ["submodelList"] = Parts,
                ["camera_params"] = Framing.Camera(new Bounds(joint.Centre - new Vector3(Around), joint.Centre + new Vector3(Around)), joint.Seen),
                ["nounType"] = AnimationRows.StageKind,
            },
            [joint]);
        // Only a structure's own introduction comes before the tab of the animations.
        rows.Named("veva_submodel").Add(new Dictionary<string, string>
        {
            ["sm_name"] = joint.Number,
            ["sm_ch_name"] = joint.Name.Chinese,
            ["sm_en_name"] = joint.Name.English,
            ["sm_description"] = joint.Text.Chinese,
            ["sm_description@en"] = joint.Text.English,
        });
        rows.Offer(joint.Number, movement => joint.Angles.Contains(movement.Angle!.Movement));
    }
}
