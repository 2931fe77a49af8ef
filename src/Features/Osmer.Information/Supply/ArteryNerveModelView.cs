using System.Numerics;

namespace Osmer.Information;

/// <summary>Shows the structures that share a vessel or nerve; the muscle that was asked about is see-through, so that they stand out.</summary>
public sealed class ArteryNerveModelView(
    BaseOsmerScene scene, Vector3 location, AnatomyModelView? parent, string submodellist, string sceneType, XGSJContent data, string muscles)
    : AnatomyModelView(scene, location, parent, submodellist, sceneType, FunctionID.ModelView_Anatomy, 0, 0, 0, 0)
{
    private readonly string[] muscleArr = muscles.Split(',');

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        PostLoad();
    }

    public override void Reset()
    {
        base.Reset();
        PostLoad();
    }

    public void PostLoad()
    {
        ApplyModels(muscleArr, muscle => muscle.StayGlass());
        ShowPose(data.camera_params);
    }
}
