using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Finds parts on the screen, and places the body in front of the camera.</summary>
public partial class AnatomyModelView
{
    private const float OwnCameraReach = 1000;

    /// <summary>How the body stood before the camera of the device showed the room behind it.</summary>
    private string beforeARPos = "";

    /// <summary>The body stands in the picture of the device's camera.</summary>
    public bool IsInRoom => beforeARPos.Length > 0;

    private IEnumerable<Model> ShownModels => CurrentModelData.Values.Where(model => model.current_state_index != StateLists.Hidden);

    /// <summary>The part under a point of the screen, or close to it.</summary>
    public virtual Entity? FindClickModelByMousePosition(Vector3 position)
    {
        var hit = ViewCamera is { } own
            ? PartPicker.Find(own, position, OwnCameraReach, 1 << ModelLayer)
            : PartPicker.Find(Camera.Main(Scene.SceneRoot.World), position);
        if (hit is null || hit.Tag is "kaya" or "kayachild" || EventController.Instance.isUiCover()) return null;
        osmer_log.osmer_write_log($"click to object name:{hit.Name}");
        return CutModel.PartOf(hit);
    }

    /// <summary>The part's centre among the models.</summary>
    public Vector3 GetModelPosition(string name) =>
        CurrentModelData.GetValueOrDefault(name) is { } part ? PartPositions.Of(part) : PartPositions.Find(name) ?? Vector3.Zero;

    /// <summary>The box around all shown parts, in the world.</summary>
    public Bounds GetBounds()
    {
        var all = Bounds.Empty;
        foreach (var model in ShownModels)
            if (model.Entity.Get<MeshDrawing>() is { } drawing) all = all.Including(drawing.WorldBounds);
        return all;
    }

    /// <summary>Gives the body the size at which the shown parts fill the screen.</summary>
    [Offered]
    public void FitToScreen()
    {
        if (ModelOperatorHandle?.newEntita.Transform is not { } body || Camera.Main(body.Entity.World) is not { } camera) return;
        var half = GetBounds().HalfSize / body.LocalScale;
        var corners = new Vector3[8];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = camera.WorldToScreen(body.Position + half * new Vector3((i & 1) - 0.5f, ((i >> 1) & 1) - 0.5f, (i >> 2) - 0.5f) * 2);
        var span = Bounds.Of(corners).Size;
        var screen = body.Entity.World.Screen;
        var share = MathF.Max(span.X / screen.Width, span.Y / screen.Height);
        if (share > 0) body.LocalScale = new Vector3(1 / share);
    }

    /// <summary>The middle between the outermost shown parts, among the models.</summary>
    [Offered]
    public Vector3 AutoCalculateRotationCenter() =>
        Bounds.Of([.. ShownModels.Select(model => model.Transform.LocalPosition)]).Centre;

    [Offered]
    public void FocusModel(string name)
    {
        if (CurrentModelData.TryGetValue(name, out var model)) SetTarget(model.Entity);
    }

    /// <summary>Lets a part glide to the middle of the screen.</summary>
    public void SetTarget(Entity part) => ModelOperatorHandle?.Glide.Start(this, GetModelPosition(part.Name));

    public void SetModelOperator(bool isOpen)
    {
        var command = isOpen ? SceneMessageCMD.Open : SceneMessageCMD.Close;
        SendMessageInModelView(Id, FunctionID.Rotation, command);
        SendMessageInModelView(Id, FunctionID.Zoom, command);
        SendMessageInModelView(Id, FunctionID.Pan, command);
    }

    /// <summary>Stands the body into the picture of the device's camera, or back where it was.</summary>
    public void ChangeARCamera(bool isOpenAR)
    {
        if (!isOpenAR)
        {
            ChangeCamera(beforeARPos);
            beforeARPos = "";
            return;
        }

        // The pose that was kept first stays: by now the body stands on a card.
        if (ModelOperatorHandle is not { } handle || beforeARPos.Length > 0) return;
        beforeARPos = GetCameraParam();
        foreach (var place in new[] { handle.newEntita.Transform, handle.modelParent.Transform }) place.LocalPosition = place.LocalPosition with { Z = 0 };
        handle.newEntita.Transform.LocalScale = Vector3.One;
    }
}
