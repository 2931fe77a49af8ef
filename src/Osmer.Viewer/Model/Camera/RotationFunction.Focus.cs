using System.Numerics;

namespace Osmer.Viewer.Models;

public partial class RotationFunction
{
    /// <summary>Brings the part under the pointer to the middle.</summary>
    public void DoubleClick(Vector3 loc)
    {
        if (isAR || PartsView is not { } view) return;
        if (view.FindClickModelByMousePosition(loc) is { } part && view.IsBelongInModelView(part.Name)) SetTarget(part);
    }

    public void SetTarget(Entity part)
    {
        if (PartsView is not { } view) return;
        Steps.Begin(CameraMove.Flight);
        // A drag that begins on the way isn't heard coming down, and must not turn about what the first tap touched.
        centre.ClearTouched();
        ModelView.ModelOperatorHandle?.Glide.Start(view, view.GetModelPosition(part.Name), () => Steps.End(CameraMove.Flight));
    }

    /// <summary>Brings a point among the models to the middle.</summary>
    public void SetTarget(Vector3 targetPos)
    {
        if (PartsView is not { } view) return;
        Steps.Continue(CameraMove.Flight);
        ModelView.ModelOperatorHandle?.Glide.Start(view, targetPos, () => Steps.End(CameraMove.Flight));
    }

    /// <summary>Brings the middle of some parts to the middle of the screen.</summary>
    public void MoveModelsToCenter(List<string>? modelNameList)
    {
        if (PartsView is null || ModelView.vevaNoun.sceneType == "Oral" || modelNameList is null) return;
        var models = modelNameList.Select(name => ModelView.CurrentModelData.GetValueOrDefault(name)).OfType<Model>().ToList();
        if (models.Count > 0) SetTarget(GetVector3ResultMoveToCenter(models));
    }

    /// <summary>The middle between the outermost centres of some parts, among the models.</summary>
    public static Vector3 GetVector3ResultMoveToCenter(IReadOnlyCollection<Model> models)
    {
        var places = models.Select(PartPositions.Of).ToList();
        return (places.Aggregate(Vector3.Min) + places.Aggregate(Vector3.Max)) / 2;
    }
}
