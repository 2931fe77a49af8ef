using System.Numerics;
using Osmer.Viewer.Loader;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Lays structures, landmarks or form parts over the skeleton of the views without a scene, and tells the host which one was tapped.</summary>
public sealed class BzjgFunctionTypeCtrl : ILandmarks
{
    private static readonly string[] BoxSets = ["GXJG", "GXBZ", "GXXT", OriginParts.BoxSet];

    private readonly ResBzjgDao _bzjgDao = new ResBzjgDaoImpl();
    private Entity? _oldSelectObj;
    private TypeInfoData level = TypeInfoData.Plain;
    private List<string> _currentSceneGugeNamesJoin = [];

    public BzjgFunctionTypeCtrl() => Single = new SingleStructure(this);

    /// <summary>A tap has picked a landmark.</summary>
    public event Action<Vector3>? OnClickModel;

    public static BzjgFunctionTypeCtrl Instance => ViewerContext.Current.Shared<BzjgFunctionTypeCtrl>();

    /// <summary>The sub view of one structure.</summary>
    public SingleStructure Single { get; }

    public TypeInfoData? typeInfoData { get; internal set; }

    /// <summary>The skeleton stands at one of its painted levels.</summary>
    public bool IsIntoBzjgChange => level != TypeInfoData.Plain;

    public string TypeName => level == TypeInfoData.Origins ? OriginParts.BoxSet : level.loadModelName;

    public bool IsSingleMode => Single.isSingle;

    internal LandmarkHighlighter Highlighter { get; } = new(name => ModelControll.AllParts.GetValueOrDefault(name));

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static string? CurrentNoun => PublicData.instance?.vevaNoun?.nounNo;

    /// <summary>Enters a view of one kind.</summary>
    public void InitData(TypeInfoData typeInfo)
    {
        typeInfoData = typeInfo;
        SetBzjgClickModelState(true, true);
        Highlighter.PaintView(CurrentNoun, ModelControll.instance?.currentModelData.Keys.ToList() ?? [], typeInfo);
    }

    public void ExitBzjgFunctionType()
    {
        SetBzjgClickModelState(false, true);
        ResetOldSelectColor();
        Highlighter.Unpaint();
        typeInfoData = null;
    }

    /// <param name="isUse">Taps pick landmarks, and nothing else.</param>
    /// <param name="isClickOpen">False switches all taps with them.</param>
    public void SetBzjgClickModelState(bool isUse, bool isClickOpen)
    {
        OwnTaps.Switch(nameof(BzjgClickModel), BzjgClickModel, isUse);
        if (!IsIntoBzjgChange && !isClickOpen) Neighbours.Models.SetClickActive(isUse);
    }

    public void BzjgClickModel(Vector3 mousePos) => Pick(OwnTaps.Find(mousePos));

    /// <summary>Does what a tap on an object does, or one beside the body.</summary>
    public void Pick(Entity? hit)
    {
        if (hit is { Tag: SceneTYPE.ALL_BONE_Form })
        {
            if (hit == _oldSelectObj && hit.Get<Model>() is { isSeleted: true }) return;
            osmer_log.error_log("ALL_BONE_Form====" + hit.Name);
            ResetOldSelectColor();
            ChangeSelectColor(hit, true);
        }
        else if (IsIntoBzjgChange && hit?.Tag != "RightMenu")
        {
            ResetOldSelectColor();
            if (hit is null) VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.ClickBlank, "");
        }
    }

    /// <summary>Lights the landmark of a box; a tapped one is told to the host.</summary>
    public void ChangeSelectColor(Entity obj, bool isClick)
    {
        if (typeInfoData is not { } kind || ReturnVevaBzjgsByPzkName(obj.Name) is not [var first, ..] rows) return;
        Highlighter.Light(rows, kind);
        _oldSelectObj = obj;
        if (!isClick) return;
        RowMessage.Send(kind.loadModelName, first);
        Guard.Raise(OnClickModel, Vector3.Zero, "what follows a tap on a landmark");
    }

    public void ResetOldSelectColor()
    {
        Highlighter.Dim();
        _oldSelectObj = null;
    }

    /// <summary>Takes the light off at a painted level, and nowhere else. It is for tools that paint the skeleton by themselves.</summary>
    [Offered]
    public void ResetSelectHight()
    {
        if (IsIntoBzjgChange) ResetOldSelectColor();
    }

    /// <summary>Has taps meet the boxes of the present level or pass through them.</summary>
    [Offered]
    public Model[] PzkMeshController(bool isopen)
    {
        var boxes = LoadBlueform.instance?.GetModelsByBlueformName(TypeName) ?? [];
        foreach (var box in boxes) box.Entity.Get<MeshCollider>()?.Enabled = isopen;
        return boxes;
    }

    /// <summary>Gives a part the look that it has while it is neither selected nor dyed; it shows with the next change to that.</summary>
    [Offered]
    public static void ChanegNormalMat(Entity obj, PartLook mat)
    {
        if (obj.Get<Model>() is { } part) part.Materials = part.Materials with { Normal = mat };
    }

    public List<VevaBzjg>? ReturnVevaBzjgsByPzkName(string name) => _bzjgDao.queryVevaBzjgsByPzk(name, typeInfoData?.splitType ?? "");

    public void ChangeModelMat() => ChangeModelMat(level.splitType);

    public void ChangeModelMat(string kind)
    {
        typeInfoData = level = TypeInfoData.OfType(kind);
        Neighbours.Toolbar.SetCursorAndQuickHideUsage(!IsIntoBzjgChange);
        TouchController.instance.SetChangeRotateCenter(null);
        if (level != TypeInfoData.Origins) NewQZDCtrl.instance.RightMenuCancelHight();
        NewQZDCtrl.instance.SetQzdClickModelState(level == TypeInfoData.Origins, true);
        if (_currentSceneGugeNamesJoin.Count == 0)
            _currentSceneGugeNamesJoin = [.. (LoadBlueform.instance?.GetModelsByBlueformName(BoneNames.Set) ?? []).Where(bone => bone.isActive).Select(bone => bone.Entity.Name)];
        ResetOldSelectColor();
        Highlighter.Unpaint();
        Highlighter.Paint(_bzjgDao.GetRelationsByType(level.splitType).Select(relation => new ModelRelationMat(relation.sm_name, relation.normal_mat)));
        SetBzjgClickModelState(IsIntoBzjgChange, true);
        ModelClickController.instance?.SetDoubleClickState(!IsIntoBzjgChange);
        LoadBoxes();
    }

    /// <summary>The view is left.</summary>
    public void ResetGuGeOperaBzjg()
    {
        if (IsIntoBzjgChange) ChangeModelMat(TypeInfoData.Plain.splitType);
        _currentSceneGugeNamesJoin = [];
    }

    public string ReturnSendModelTitle(Entity part) =>
        !IsIntoBzjgChange || LoadBlueform.instance?.GetModelsByBlueformName("JR")?.Any(muscle => muscle.Entity == part) == true
            ? nameof(SceneInnerMessage.sspModel)
            : nameof(SceneInnerMessage.model);

    void ILandmarks.RestoreBoneMaterials() => ResetGuGeOperaBzjg();

    void ILandmarks.ChangeSelectColor(Entity part)
    {
        ResetOldSelectColor();
        ChangeSelectColor(part, false);
    }

    private void LoadBoxes()
    {
        foreach (var set in BoxSets.Where(set => set != TypeName)) LoadBlueform.instance?.UnloadSecondAssets(set);
        if (IsIntoBzjgChange) LoadBlueform.instance?.LoadModelforView(CurrentNoun ?? "", [TypeName], null, ShowMesh, isUnload: false, stime: -1);
    }

    /// <summary>Shows the boxes of the level at which the skeleton stands now, which may be another than that of the load.</summary>
    private void ShowMesh()
    {
        if (!IsIntoBzjgChange) return;
        if (level == TypeInfoData.Origins)
        {
            foreach (var box in LoadBlueform.instance?.GetModelsByBlueformName(TypeName) ?? []) box.BecomeDisplay();
            OriginParts.DrawBoxes(LoadBlueform.instance?.FindBlueformInstance(TypeName), false);
            return;
        }

        var boxes = _bzjgDao.querypzkBySmName(string.Join(',', _currentSceneGugeNamesJoin), level.splitType, true);
        ModelControll.instance?.ApplyOnModels(boxes.Split(','), box => box.BecomeDisplay());
    }
}
