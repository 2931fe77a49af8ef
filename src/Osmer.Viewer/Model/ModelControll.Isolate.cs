using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Isolates the selected parts and brings them to the middle of the screen.</summary>
public sealed partial class ModelControll
{
    public bool isISO { get; private set; }

    /// <summary>How many parts are isolated.</summary>
    public int selectednums { get; private set; }

    /// <summary>The isolated parts with their records, their parents and the points that stood for them in the fit.</summary>
    public Entity[] thismodel { get; private set; } = [];

    public Model[] thismodelM { get; private set; } = [];

    public Entity?[] parent { get; private set; } = [];

    public Vector3[] posArray { get; private set; } = [];

    /// <summary>Several parts could be selected when the isolation began.</summary>
    public bool isMuilt { get; private set; }

    /// <summary>What the isolation has hidden.</summary>
    public List<Model> hidiGOList { get; } = [];

    /// <summary>The middle of the isolated parts, away from which they spread.</summary>
    public Vector3 boomCenter { get; private set; }

    /// <summary>How the body stood when the isolated parts filled the frame; the spread goes on from there and comes back to it.</summary>
    public Vector3 startScale { get; set; }

    public Vector3 startFirstPosition { get; set; }

    public Vector3 startSecondPosition { get; set; }

    public int clearBoomCount { get; set; }

    /// <summary>The parts are spread.</summary>
    public bool isBoomFlag { get; set; }

    private static TouchController Touch => TouchController.instance;

    /// <summary>Shows the selected parts alone, in the middle; the second time it only ends, and what was hidden stays so.</summary>
    public void ISO()
    {
        selectednums = selection_scene_model_name.Count;
        osmer_log.osmer_write_log($"ISO: {selectednums}");
        if (isISO)
        {
            isISO = false;
            return;
        }

        if (selectednums == 0) return;
        isMuilt = is_multi_Mode;
        thismodelM = [.. selection_scene_model_name];
        thismodel = Array.ConvertAll(thismodelM, part => part.Entity);
        if (Touch.IsCompatible3DModels) CalculateCamera3DModels();
        else CalculateCamera();
        ViewerContext.Current.Neighbours.FrameBox.StartTrigger(isNeedRecord: true);
        isISO = true;
        HideUnselected();
    }

    /// <summary>Brings the isolated parts to the pivot, by the centres that the content tells.</summary>
    public void CalculateCamera()
    {
        if (StandUpright() is not { } models) return;
        Measure(PartPositions.Of);
        var way = Vector3.Transform(boomCenter, models.Rotation);
        models.Position -= way;
        Touch.SetChangeRotateCenter(null);
        osmer_log.osmer_write_log(way);
    }

    /// <summary>The same for models of other sources, of which the content knows nothing: by where they stand.</summary>
    public void CalculateCamera3DModels()
    {
        if (StandUpright() is not { } models) return;
        Measure(part => part.Transform.Position);
        models.Position += Touch.mMoveObject!.Transform.Position - boomCenter;
        Touch.SetChangeRotateCenter(null);
    }

    /// <summary>Halfway between the smallest and the largest value.</summary>
    public static float GetMiddle(IEnumerable<float> values)
    {
        var sorted = values.Order().ToList();
        return (sorted[0] + sorted[^1]) / 2;
    }

    /// <summary>Fits the colliders of a set that is moved by bones to its present pose.</summary>
    [Offered]
    public void LoadSceneRenderJR(Entity? set)
    {
        if (set.IsGone() || set.Get<BlueformData>() is not { } data)
        {
            osmer_log.osmer_write_log($"{set?.Name}未被加载出来");
            return;
        }

        osmer_log.osmer_write_log($"{set.Name}动态渲染一遍mesh的个数{data.models.Length}");
        foreach (var part in data.models)
        {
            if (part.IsGone()) continue;
            if (Touch.mMoveObject is { IsDestroyed: false } root) part.Transform.LocalScale = Vector3.One / root.Transform.LocalScale;
            if (part.Entity.Get<ISkinnedDrawing>() is { } skinned && part.Entity.Get<MeshCollider>() is { } collider) collider.Mesh = skinned.BakeMesh();
        }
    }

    /// <summary>Takes size and place of the body back to where it began, and returns what holds the parts.</summary>
    private static Transform? StandUpright()
    {
        if (Touch.mMoveObject is not { IsDestroyed: false } root || Touch.ModelParent is not { } models) return null;
        root.Transform.LocalScale = Vector3.One;
        root.Transform.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        models.LocalPosition = Vector3.Zero;
        return models;
    }

    private void Measure(Func<Model, Vector3> placeOf)
    {
        parent = Array.ConvertAll(thismodel, part => part.Parent);
        posArray = Array.ConvertAll(thismodelM, part => placeOf(part));
        boomCenter = new Vector3(
            GetMiddle(posArray.Select(place => place.X)), GetMiddle(posArray.Select(place => place.Y)), GetMiddle(posArray.Select(place => place.Z)));
    }

    private void HideUnselected()
    {
        hidiGOList.Clear();
        // A head of a muscle brings the whole muscle along: hiding the others would take the head away with them.
        var selected = selection_scene_model_name.SelectMany(RelationModelChoose).Concat(selection_scene_model_name).ToHashSet();
        using var batch = PartBatch.Begin();
        foreach (var part in allModelData.Values)
        {
            if (selected.Contains(part))
            {
                part.BecomeDisplay();
                part.BecomeNormal();
            }
            else if (part.isActive)
            {
                hidiGOList.Add(part);
                part.BecomeHide();
            }
        }
    }
}
