using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Colours the part under the cursor of the cursor mode, and selects it when the cursor confirms.</summary>
public class PreSelectionFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    /// <summary>The part that was found last; beside the body it stays the one that will be selected.</summary>
    private Model? currentModel;

    /// <summary>The part that is coloured now.</summary>
    private string currentModelName = "";

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CursorPreSelect:
                PreSelect(para is Vector3 point ? point : default);
                break;
            case SceneMessageCMD.CursorSelected when !currentModel.IsGone():
                Point("");
                SendMessageInModelView(ModelView.Id, SceneMessageCMD.ModelClick, currentModel!.Entity.Name);
                break;
            case SceneMessageCMD.CursorReset:
                (currentModel, currentModelName) = (null, "");
                break;
        }
    }

    private void PreSelect(Vector3 position)
    {
        var world = ModelView.Scene.SceneRoot.World;
        if (Camera.Main(world) is not { } camera) return;
        if (!world.Rays.Cast(camera.ScreenToRay(new(position.X, position.Y)), out var hit, layerMask: BodyHits.Layers) || hit.Entity.Tag == Background.Tag)
        {
            Point("");
        }
        else if (CutModel.PartOf(hit.Entity).Get<Model>() is { } model)
        {
            currentModel = model;
            if (currentModelName != model.Entity.Name) Point(model.Entity.Name);
        }
    }

    private void Point(string name)
    {
        currentModelName = name;
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.CusorOverModel, name);
    }
}
