using System.Numerics;

namespace Osmer.Marks;

/// <summary>The body on which labels are pinned: what another view shows, or what a mark has stored.</summary>
public sealed class LabelModelView : FullAnatomyModelView
{
    private readonly Dictionary<string, Vector3> inheritedWays = [];
    private readonly SeenRoom? inheritedPicture;

    public LabelModelView(BaseOsmerScene scene, Vector3 location, AnatomyModelView parent, string submodellist, string sceneType)
        : base(scene, location, parent, submodellist, sceneType)
    {
        (inheritedWays, inheritedPicture) = (parent.Pulled, RoomFit.SeenIn(scene.SceneRoot.World));
        // What the other view still awaits comes behind the running labels too.
        var late = parent.AwaitedSets;
        normalAssetList.AddRange(emergencyAssetList.Where(set => late.Contains(set.assetName)));
        emergencyAssetList.RemoveAll(normalAssetList.Contains);
    }

    public LabelModelView(BaseOsmerScene scene, MarkerEntity bookmark, FunctionID id, Vector3 location, PPTRkeyMode mode, int x, int y, int width, int height)
        : base(scene, bookmark, id, location, mode, x, y, width, height)
    {
    }

    /// <summary>As in the view from which it comes, and as the mark is shown later.</summary>
    public override bool EndsWithRegion => true;

    protected override bool KeepsCuts => true;

    /// <summary>The picture stays as somebody set it up for his labels.</summary>
    protected override SeenRoom? SeenFirst => PictureFit.AllOf(inheritedPicture ?? base.SeenFirst);

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        foreach (var (name, way) in inheritedWays) PullAside(name, way);
    }
}
