using System.Numerics;

namespace Osmer.Special;

/// <summary>Shows the sections of one structure, one plane at a time.</summary>
public sealed class OralPouMianModelView(BaseOsmerScene scene, Vector3 location, string sceneType, List<res_oral_poumian> oralPoumianList)
    : AnatomyModelView(scene, location, null, string.Join(',', oralPoumianList.Select(row => row.model_name)), sceneType, FunctionID.ModelView_Anatomy, 0, 0, 0, 0)
{
    private const string PlaneParameter = "oralPlane";

    /// <summary>Handed on to the scene that takes this one's place in another layout.</summary>
    public string Plane
    {
        get => GetPreScenePara(PlaneParameter) as string ?? res_oral_poumian.Coronal;
        private set => Scene.PreSceneParaDic[PlaneParameter] = value;
    }

    public override ViewChoice Choice => ViewChoice.Of<PlaneChoice>(() => new(Plane), (chosen, movesBody) =>
    {
        if (chosen.Plane == Plane) return;
        Show(chosen.Plane, movesBody);
        Functions.OfType<OralPouMianFunction>().FirstOrDefault()?.Mark(Plane);
    });

    public List<res_oral_poumian> GetOralPouMianList() => oralPoumianList;

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        PostLoad();
        SceneManagement.instance.SendEndTitleMsg();
    }

    /// <summary>Shows the plane with which the view begins.</summary>
    public void PostLoad() => Show(Plane);

    /// <summary>
    /// As they first stand, all sections would lie in each other. The panel is told again once it has been reset itself; by then a lesson may
    /// have turned the body.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        Show(Plane);
        Scene.SceneRoot.World.MainThread.Post(() => Show(Plane, movesBody: false));
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd == SceneMessageCMD.OralPouMianSwitchToGuanZhuang) ChangeGuanZhuangMian();
        else if (cmd == SceneMessageCMD.OralPouMianSwitchToShiZhuang) ChangeShiZhuangMian();
        else if (cmd == SceneMessageCMD.OralPouMianSwitchToHengDuan) ChangeHengDuanMian();
        else if (cmd == SceneMessageCMD.Reset) Reset();
    }

    public void ChangeGuanZhuangMian() => Show(res_oral_poumian.Coronal);

    public void ChangeShiZhuangMian() => Show(res_oral_poumian.Sagittal);

    public void ChangeHengDuanMian() => Show(res_oral_poumian.Transverse);

    public void SendClickInfoToModelMessage(string modelName) => SendMessageInModelView(Id, FunctionID.ModelMessage, SceneMessageCMD.SimpleSelectModelRMUpdate, modelName);

    private void Show(string wanted, bool movesBody = true)
    {
        if (oralPoumianList.Find(row => row.model_type == wanted) is not { } section) return;
        Plane = wanted;
        HideAllModels();
        SetModelVisible(section.model_name, true);
        if (movesBody) ShowPose(section.camera_params);
        // Last, for the sheet lifts the picture by where the section stands.
        SendClickInfoToModelMessage(section.model_name);
    }
}
