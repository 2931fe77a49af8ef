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
        foreach (var marker in CurrentModelData.Values.Where(part => part.Entity.Tag == MarkerTag).ToList())
        {
            marker.LoadNormalComplete(Marker);
            // It would lead to where one is.
            if (Scene is GJYDSecondScene && CurrentModelData.Remove(marker.Entity.Name)) marker.BecomeHide();
        }
    }

    /// <summary>No bone answers, so one before a marker lets the tap through, as the spines of the vertebrae do from behind.</summary>
    public override Entity? FindClickModelByMousePosition(Vector3 position)
    {
        var first = base.FindClickModelByMousePosition(position);
        if (first is null || first.Tag == MarkerTag) return first;
        var hits = new List<RayHit>();
        if (Camera.Main(first.World) is { } camera) first.World.Rays.CastAll(camera.ScreenToRay(new(position.X, position.Y)), hits, layerMask: BodyHits.Layers);
        return hits.Where(hit => hit.Entity.Tag == MarkerTag).OrderBy(hit => hit.Distance).FirstOrDefault().Entity ?? first;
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

        SceneFeatures.Current.Open(new MarkedJointRequest(noun));
    }
}
