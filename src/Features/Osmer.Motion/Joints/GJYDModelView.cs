using System.Numerics;

namespace Osmer.Motion;

/// <summary>A skeleton on which only the markers of the joints answer a tap: each opens the view that it is named after.</summary>
public sealed class GJYDModelView(BaseOsmerScene scene, FunctionID id, Vector3 location) : AnatomyModelView(scene, id, location, 0, 0, 0, 0)
{
    private const float MessageSeconds = 2;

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
