using System.Numerics;

namespace Osmer.Motion;

/// <summary>A skeleton on which only the markers of the joints answer a tap: each opens the view that it is named after.</summary>
public sealed class GJYDModelView(BaseOsmerScene scene, FunctionID id, Vector3 location) : AnatomyModelView(scene, id, location, 0, 0, 0, 0)
{
    private const string MarkerTag = "GJDAnim";
    private const float MessageSeconds = 2, MarkerAlpha = 0.45f;

    /// <summary>A marker is as large as a fingertip, so the joint is seen through it.</summary>
    private static readonly PartLook Marker = PartLook.Own.Dyed(Design.PartColour("marker") ?? Colour.White, 1f).Faded(MarkerAlpha);

    public override void ShowModelbyAsset(Entity asset)
    {
        base.ShowModelbyAsset(asset);
        foreach (var marker in CurrentModelData.Values.Where(part => part.Entity.Tag == MarkerTag)) marker.LoadNormalComplete(Marker);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd == SceneMessageCMD.Reset) Reset();
        if (cmd != SceneMessageCMD.gjydSclect) return;
        if (para is not string noun || SceneManagement.instance.GetNounDBData(noun) is not { nounNo.Length: > 0 })
        {
            ViewerContext.Current.Neighbours.Ui.CreatToast(MotionText.Get(MotionText.NoJointView), MessageSeconds);
            return;
        }

        var joint = new GJYDSecondScene(noun);
        joint.SceneBuild();
        SceneManagement.instance.AddScene(joint, AddScentType.Overlay);
    }
}
