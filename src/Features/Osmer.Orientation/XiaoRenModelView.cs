using System.Numerics;

namespace Osmer.Orientation;

/// <summary>The figure of a scene: a second view that turns with the body and lights the regions of what is selected there.</summary>
public class XiaoRenModelView : AnatomyModelView
{
    private static readonly PartMaterials Looks = PartMaterials.Standard with { Normal = Figure.Normal, Highlight = Figure.Lit };

    private HashSet<string> litRegions = [];

    public XiaoRenModelView(BaseOsmerScene scene, string noun, FunctionID functionId, Vector3 loc, int x, int y, int width, int height)
        : base(scene, noun, functionId, loc, x, y, width, height) => SetModelLayer(LayerId.LittleMap);

    public override void ShowModelbyAsset(Entity asset)
    {
        base.ShowModelbyAsset(asset);
        foreach (var piece in CurrentModelData.Values)
        {
            piece.Materials = Looks;
            Figure.SetApart(piece.Entity);
        }
        Paint();
    }

    public override void ResetDisplay()
    {
        base.ResetDisplay();
        litRegions = [];
        NoteChange();
    }

    /// <summary>How the figure is turned is for the body to say, which may have been reset before it.</summary>
    public override void Reset()
    {
        var turned = ModelOperatorHandle?.newEntita.Transform.Rotation;
        base.Reset();
        RefreshXiaoRenRotation(turned);
    }

    public override void Open()
    {
        base.Open();
        NoteChange();
    }

    /// <summary>The picture may hold this figure beside that of the scene which takes over.</summary>
    public override void Close()
    {
        base.Close();
        NoteChange();
    }

    public override void Exit()
    {
        ModelOperatorHandle?.newEntita.SetActive(false);
        base.Exit();
        NoteChange();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // The figure stays before its own camera, also while the body stands in the room.
        if (cmd != SceneMessageCMD.IsOpenAR) base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.OpenXiaoRen or SceneMessageCMD.CloseXiaoRen:
                SendMessageInModelView(Id, FunctionID.XiaoRen, cmd);
                break;
            case SceneMessageCMD.RefreshXiaoRenRotation:
                RefreshXiaoRenRotation(para);
                break;
            case SceneMessageCMD.RefreshXiaoRenSelectState:
                RefreshXiaoRenSelectState(para);
                break;
        }
    }

    public void RefreshXiaoRenRotation(object? para)
    {
        if (Id != FunctionID.ModelView_XiaoRenView || para is not Quaternion rotation || ModelOperatorHandle is not { } handle) return;
        if (handle.newEntita.Transform.Rotation == rotation) return;
        handle.newEntita.Transform.Rotation = rotation;
        NoteChange();
    }

    /// <summary>Takes the selection as names, as parts or as a whole; anything else is no selection.</summary>
    public void RefreshXiaoRenSelectState(object? para)
    {
        var regions = Figure.RegionsOf(para switch
        {
            IEnumerable<string> names => names,
            IEnumerable<Model> parts => parts.Select(part => part.Entity.Name),
            SelectionInformation selection => selection.SelectionModelNameList,
            _ => [],
        }).ToHashSet();
        if (regions.SetEquals(litRegions)) return;
        litRegions = regions;
        Paint();
    }

    private static void NoteChange() => CameraSynchronization.instance?.little_camera.NoteChange();

    private void Paint()
    {
        foreach (var (name, piece) in CurrentModelData)
        {
            if (litRegions.Contains(name)) piece.BecomeHight();
            else piece.BecomeNormal();
        }
        NoteChange();
    }
}
