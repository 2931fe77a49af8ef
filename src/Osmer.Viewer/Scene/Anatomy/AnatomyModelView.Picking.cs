using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

public partial class AnatomyModelView : IPartsView
{
    /// <summary>How far the view's own camera sees parts that can be picked.</summary>
    private const float pickDistance = 1000f;

    /// <summary>A finger is no needle: what lies some pixels beside the point counts as well, the nearest first.</summary>
    private static readonly Vector2[] pickOffsets = [new(0, 0), new(0, 3), new(0, -3), new(3, 0), new(-3, 0), new(6, 0), new(-6, 0)];

    /// <summary>The part under a point of the screen, unless the interface lies over it.</summary>
    public Entity? FindClickModelByMousePosition(Vector3 position)
    {
        if (EventController.Instance.isUiCover()) return null;
        foreach (var offset in pickOffsets)
        {
            if (!CastPick(new Vector2(position.X, position.Y) + offset, out var hit) || hit.Entity.Tag == Background.Tag) continue;
            if (hit.Entity.Tag is "kaya" or "kayachild") return null;
            osmer_log.osmer_write_log($"click to object name:{hit.Entity.Name}");
            return hit.Entity;
        }

        return null;
    }

    /// <summary>Whether the view lists the part, loaded or not.</summary>
    public bool IsBelongInModelView(string name) => _CurrentModelData.ContainsKey(name);

    public virtual bool IsCutModel(string name) => false;

    public Vector3 GetModelPosition(string name) =>
        PartPositions.Find(name) ?? CurrentModelData.GetValueOrDefault(name)?.Transform.LocalPosition ?? Vector3.Zero;

    public void SetModelOperator(bool isOpen)
    {
        var command = isOpen ? SceneMessageCMD.Open : SceneMessageCMD.Close;
        SendMessageInModelView(Id, FunctionID.Rotation, command);
        SendMessageInModelView(Id, FunctionID.Zoom, command);
        SendMessageInModelView(Id, FunctionID.Pan, command);
    }

    /// <summary>Brings a part to the middle of the screen.</summary>
    public void SetTarget(Entity part) => ModelOperatorHandle?.Glide.Start(this, GetModelPosition(part.Name));

    public void FocusModel(string name)
    {
        if (CurrentModelData.TryGetValue(name, out var model)) SetTarget(model.Entity);
    }

    private bool CastPick(Vector2 point, out RayHit hit)
    {
        var world = Scene.SceneRoot.World;
        hit = default;
        if (ViewCamera is { } own) return world.Rays.Cast(own.ScreenToRay(point), out hit, pickDistance, 1 << ModelLayer);
        return Camera.Main(world) is { } main && world.Rays.Cast(main.ScreenToRay(point), out hit);
    }
}
