using System.Numerics;
using Osmer.Viewer.Marks;

namespace Osmer.Special;

/// <summary>The skeleton, or one structure, with the boxes of one kind of areas; it lights the tapped one and tells the menu.</summary>
public class BzjgXtModelView : AnatomyModelView, IMarkSubject
{
    private readonly ResBzjgDao _bzjgDao = new ResBzjgDaoImpl();
    private readonly TypeInfoData _typeInfoData;
    private readonly LandmarkHighlighter highlighter;
    private readonly LandmarkRequest? single;

    /// <summary>The view of a row.</summary>
    public BzjgXtModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location) : base(scene, noun, id, location, 0, 0, 0, 0) =>
        (_typeInfoData, highlighter) = (KindOf(vevaNoun.sceneType), new(GetModelByName));

    /// <summary>One structure, opened on one of its landmarks.</summary>
    public BzjgXtModelView(BaseOsmerScene scene, Vector3 location, LandmarkRequest request)
        : base(scene, location, request.Parent, ModelsOf(request), request.SceneType, FunctionID.ModelView_Anatomy, 0, 0, 0, 0) =>
        (_typeInfoData, highlighter, single) = (KindOf(request.SceneType), new(GetModelByName), request);

    /// <summary>A tap has picked a landmark.</summary>
    public event Action<Vector3>? OnClickModel;

    public string _CurRgbHigh { get; private set; } = "";

    public string _CurSmName { get; private set; } = "";

    /// <summary>Among the landmarks of one structure somebody chooses from a list.</summary>
    public override ViewChoice? Choice => single is null ? base.Choice : ViewChoice.Of<LandmarkChoice>(() => new(_CurSmName, _CurRgbHigh), (chosen, movesBody) =>
    {
        ResetOldSelectColor();
        InitHighRgbModel(chosen.Structure, _typeInfoData.splitType, chosen.Rgb, movesBody && chosen != new LandmarkChoice(_CurSmName, _CurRgbHigh));
        Functions.OfType<BZJGMenuFunction>().FirstOrDefault()?.Mark(chosen.Rgb);
    });

    string IMarkSubject.SubjectName => _CurSmName;

    string IMarkSubject.SubjectNote => _CurRgbHigh;

    public List<BZJGXT> GetSingleMenuList() => single?.Entries ?? [];

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        ShowFirstLook();
    }

    /// <summary>One structure keeps only the side from which the view before looked. It stands in the middle, turns about its own, and is as large as the room allows.</summary>
    public override void ResetCamera()
    {
        base.ResetCamera();
        if (single is null
            || ModelOperatorHandle is not { newEntita.Transform: var body, modelParent.Transform: var models }
            || RoomFit.Of(body.Entity.World) is not { } fit)
        {
            return;
        }
        models.LocalPosition = -models.ToLocal(GetBounds().Centre);
        fit.Show(body, Framing.None);
        fit.StanceFor(body, [models.Entity], body.Rotation)?.Stance.ApplyTo(body);
        FitIntoRoom();
    }

    public override void Reset()
    {
        highlighter.Dim();
        base.Reset();
        ShowFirstLook();
    }

    public override void Exit()
    {
        highlighter.Unpaint();
        base.Exit();
        // One that takes the place of another is still the same sub view to the host.
        var leavesHosts = single is { IsHosts: true }
            && !SceneManagement.instance.SystemSceneQueue.Exists(other => other != Scene && other is ViewScene { Request: LandmarkRequest { IsHosts: true } });
        if (leavesHosts) VexaMessageManager.Instance?.SendMessageToRn("exitSubScene");
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd)
        {
            case SceneMessageCMD.ModelClick:
                break;
            case SceneMessageCMD.CancelSelect:
                ResetOldSelectColor();
                break;
            case SceneMessageCMD.BzJgSelect or SceneMessageCMD.CldSelect:
                ChangeSelectColor(para as string ?? "");
                SendMessageInModelView(Id, FunctionID.ChallengeGame, cmd, para);
                break;
            case SceneMessageCMD.BzjgSelectByUi:
                ResetOldSelectColor();
                if (para is BZJGXT entry) InitHighRgbModel(entry.sm_name, entry.type, $"{entry.r},{entry.g},{entry.b}");
                break;
            case SceneMessageCMD.DisplayModelsInView or SceneMessageCMD.HideModelsInView when para is List<string> { Count: > 0 } bones:
                // Or their landmarks would stay in the air.
                base.ReceiveMessage(source, cmd, WithBoxes(string.Join(',', bones), _typeInfoData.splitType).Split(',').ToList());
                if (cmd == SceneMessageCMD.HideModelsInView && bones.Contains(_CurSmName)) Forget();
                break;
            default:
                base.ReceiveMessage(source, cmd, para);
                break;
        }
    }

    /// <summary>Lights the landmark of a box, and tells the menu.</summary>
    public void ChangeSelectColor(string modelName)
    {
        ResetOldSelectColor();
        if (ReturnVevaBzjgsByPzkName(modelName) is not { } rows) return;
        highlighter.Light(rows, _typeInfoData);
        if (rows.Find(row => row.pengzhuangkuang == modelName) is not { } tapped) return;
        Choose(tapped);
        SendMessageInModelView(Id, FunctionID.BZJG, SceneMessageCMD.BzJgSelect, tapped);
        Guard.Raise(OnClickModel, Vector3.Zero, "what follows a tap on a landmark");
    }

    /// <summary>Lights the landmark of a box that the view has, and of no other. It is for tools that choose landmarks by name.</summary>
    [Offered]
    public void ChangeColor(string name)
    {
        ResetOldSelectColor();
        if (GetModelByName(name) is not null) ChangeSelectColor(name);
    }

    /// <summary>Has the menu tell about a landmark.</summary>
    [Offered]
    public void ShowMessage(VevaBzjg message) => SendMessageInModelView(Id, FunctionID.BZJG, SceneMessageCMD.BzJgSelect, message);

    /// <summary>Lights a landmark, and turns to it.</summary>
    public void InitHighRgbModel(string sm_name, string type, string rgb, bool movesBody = true)
    {
        if (_bzjgDao.queryVevaBzjg(null, sm_name, rgb, type) is not { } rows || rows.Find(row => row.sm_name == sm_name) is not { } own) return;
        if (!CurrentModelData.ContainsKey(sm_name))
        {
            // A bone of the woman's own is shown by the one that carries its boxes.
            if (rows.Find(row => row.pengzhuangkuang == own.pengzhuangkuang && CurrentModelData.ContainsKey(row.sm_name)) is not { } shown) return;
            own = shown;
        }

        if (movesBody) ShowPose(own.camera_params);
        Choose(own);
        highlighter.Light(rows, _typeInfoData);
        if (movesBody && GetModelByName(own.pengzhuangkuang) is { } box) RoomFit.KeepInSight(box.Entity);
    }

    public void ResetOldSelectColor() => highlighter.Dim();

    public List<VevaBzjg>? ReturnVevaBzjgsByPzkName(string name) => _bzjgDao.queryVevaBzjgsByPzk(name, _typeInfoData.splitType);

    /// <summary>Notes for a recording that nothing is chosen any more.</summary>
    [Offered]
    public static void CancleSelect()
    {
        if (ViewerContext.Current.Neighbours.Recorder is { Active: true } recorder) recorder.RecordCommand(new() { type = ActionType.cancleSelect });
    }

    private static TypeInfoData KindOf(string sceneType) => TypeInfoData.OfScene(sceneType) ?? TypeInfoData.Plain;

    /// <summary>A bone comes whole, anything else with the models that its row lists; each with its boxes.</summary>
    private static string ModelsOf(LandmarkRequest request)
    {
        var (name, type) = (request.SmName, KindOf(request.SceneType).splitType);
        var row = BoneNames.Contains(name) ? null : new ResBzjgDaoImpl().queryVevaBzjg(null, name, request.Rgb, type)?.Find(row => row.sm_name == name);
        var whole = name.Contains("KuanGu") ? PartGroups.MembersWith(name.Contains("_R") ? "KuanGu_QiaGu_R" : "KuanGu_QiaGu_L") : [name];
        return WithBoxes(row is { load_model_list.Length: > 0 } ? row.load_model_list : string.Join(',', whole), type);
    }

    private static string WithBoxes(string models, string type) =>
        new ResBzjgDaoImpl().querypzkBySmName(models, type, true) is { Length: > 0 } boxes ? $"{models},{boxes}" : models;

    private void ShowFirstLook()
    {
        highlighter.PaintView(single?.SmName ?? vevaNoun.nounNo, CurrentModelData.Keys, _typeInfoData);
        if (single is not null) InitHighRgbModel(single.SmName, _typeInfoData.splitType, single.Rgb);
    }

    /// <summary>Nobody sees the chosen landmark any more, so nothing is told about it.</summary>
    private void Forget()
    {
        ResetOldSelectColor();
        SendMessageInModelView(Id, FunctionID.BZJG, SceneMessageCMD.CancelSelect);
    }

    private void Choose(VevaBzjg row)
    {
        (_CurRgbHigh, _CurSmName) = (row.rgb, row.sm_name);
        if (single is null || BoneNames.Contains(row.sm_name) || row.load_model_list.Length == 0) return;
        HideAllModels();
        SetModelsVisible(WithBoxes(row.load_model_list, _typeInfoData.splitType).Split(','), true);
    }
}
