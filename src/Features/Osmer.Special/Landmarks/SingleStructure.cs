using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>The sub view in which the host shows one structure with its boxes, and from which the view before comes back as it was.</summary>
public sealed class SingleStructure(BzjgFunctionTypeCtrl controller)
{
    /// <summary>The sets that may be loaded for boxes.</summary>
    private static readonly string[] allNeedPzk =
    [
        "GXJG", "GXBZ", "GXXT", "DaChangJG", "DaNaoBanQiu_L", "DaNaoBanQiu_R", "DaNaoBanQiuYuYan_L", "DaNaoBanQiuYuYan_R", "FeiDuan", "FeiYe", "GanDuan", "GanYe",
        "NaoGanWaiXing", "PangGuangJG", "ShenJG", "WeiJG", "XiaoChangJG", "XiaoNaoDeWaiXing", "XiaoNaoZhengZhongShiZhuangQie_L", "XiaoNaoZhengZhongShiZhuangQie_R",
        "XinZangJG", "YiJG",
    ];

    private readonly ResBzjgDao _bzjgDao = new ResBzjgDaoImpl();
    private readonly HashSet<string> loadedPzks = [];
    private List<Model> pzkModels = [];
    private JgInfoData? shown;
    private TypeInfoData? kindBefore;
    private OsmerScene? subBefore;
    private bool hadMainCanvas, isOnModels;

    public bool isSingle => shown is not null;

    /// <summary>It, or its boxes, are still being fetched.</summary>
    internal bool IsLoading { get; private set; }

    internal ShownStructure? Now => isSingle ? new(_bzStr, controller.typeInfoData?.splitType ?? "") : null;

    /// <summary>The host's text; a mark that is taken here stores it.</summary>
    public string _bzStr { get; private set; } = "";

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>With the kind of areas that the structure's own row names.</summary>
    [Offered]
    public void InitSingleData(string bzStr)
    {
        if (JgInfoData.Read(bzStr)?.veva_bzjg.type is not { } type) return;
        var isKnown = type is "BZ" or "JG" or "XT";
        if (!isKnown) osmer_log.error_log("bzStr type error !");
        InitSingleData(bzStr, isKnown ? TypeInfoData.OfType(type) : new TypeInfoData(type, ""));
    }

    public void InitSingleData(string bzStr, TypeInfoData typeInfo)
    {
        if (JgInfoData.Read(bzStr) is not { } info) return;
        VexaMessageManager.Instance?.SendMessageToRn("openSubScene");
        if (!isSingle)
        {
            ShotManager.instance.SaveMainSceneShot();
            (kindBefore, subBefore, hadMainCanvas) = (controller.typeInfoData, Scenes.CurrentSubScene, UIFunction.instance?.canvas_main.ActiveSelf == true);
        }

        ResetBeforeSingle();
        (_bzStr, shown, controller.typeInfoData, IsLoading) = (bzStr, info, typeInfo, true);
        Scenes.SetCurrentSubScene("bone_form", SceneTYPE.BONE_Form);
        Scenes.ChangeView(
            info.veva_noun with { sceneType = SceneTYPE.BONE_Form },
            isSetCamera: false, isNeedXiaoRen: false, isNeedRightMenu: false, isNeedShot: false, afterLoaded: () => Show(info, typeInfo));
    }

    /// <summary>Lays the areas of one kind over some parts of the view that stands, until <see cref="ExitBZJG"/>.</summary>
    [Offered]
    public IEnumerator<Step?> InitBZJGOnModels(List<string> modelNames, string loadModelName, string splitType, Action? CallBack)
    {
        yield return null;
        if (ModelControll.instance is not { } registry) yield break;
        var kind = controller.typeInfoData = new TypeInfoData(splitType, loadModelName);
        isOnModels = true;
        controller.SetBzjgClickModelState(true, true);
        controller.Highlighter.PaintView(null, modelNames, kind);
        LoadBoxes(registry, modelNames, kind, () =>
        {
            if (!isOnModels) registry.SetModelsVisible(pzkModels, false);
        });
        CallBack?.Invoke();
    }

    public void ExitSingleJGScene()
    {
        osmer_log.osmer_write_log("exitSubScene");
        VexaMessageManager.Instance?.SendMessageToRn("exitSubScene");
        ExitBZJG();
        if (subBefore is { } sub) Scenes.SetCurrentSubScene(sub.Secen_Noun, sub.SceneType);
        ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        ShotManager.instance.RecoveryMainSceneShot();
        if (PublicData.instance?.vevaNoun?.nounNo == "VEVA0001") ViewerContext.Current.Neighbours.Toolbar.SetVevaHideBtnState(false);
        // The skeleton was painted before, and is so again.
        if (controller.IsIntoBzjgChange) controller.ChangeModelMat();
        else if (kindBefore is { } kind && kind != TypeInfoData.Plain) controller.InitData(kind);
    }

    /// <summary>Ends the sub view without bringing the one before back.</summary>
    public void ExitBZJG(bool isUnLoadAssets = true)
    {
        if (!isSingle && !isOnModels) return;
        ResetBeforeSingle();
        isOnModels = false;
        if (isSingle)
        {
            (shown, IsLoading) = (null, false);
            Scenes.ClearCurrentSubScene();
            ShowTools();
        }

        if (isUnLoadAssets)
        {
            foreach (var set in loadedPzks.Where(set => set != kindBefore?.loadModelName)) ViewerContext.Current.Neighbours.Loader.UnloadSecondAssets(set);
            loadedPzks.Clear();
        }

        controller.ExitBzjgFunctionType();
    }

    /// <summary>Turns the structure back to how it was opened.</summary>
    public void PlaceCamera()
    {
        if (shown?.veva_bzjg.camera_params is { Length: > 0 } camera)
        {
            CameraParamsOpera.instance?.ChangeCamera(camera);
            return;
        }

        osmer_log.osmer_write_log(controller.typeInfoData?.loadModelName + "单个摄像机参数为空");
        if (TouchController.instance.ModelParent is not { Parent: { } body } models) return;
        TouchController.instance.SetTransformRotateAround(models.Entity, BodyMotion.StandardDepth);
        RoomFit.Of(body.Entity.World)?.Show(body);
    }

    /// <summary>The public tools stand where the main ones do, so those step aside as a whole.</summary>
    private void ShowTools()
    {
        if (UIFunction.instance is not { } toolbar) return;
        toolbar.SetMainCanvasActive(!isSingle && hadMainCanvas);
        toolbar.Canvas.Canvas_publicTools.SetActive(isSingle);
    }

    private void ResetBeforeSingle()
    {
        controller.ResetOldSelectColor();
        controller.Highlighter.Unpaint();
        foreach (var box in pzkModels.Where(box => !box.IsGone())) box.BecomeHide();
        pzkModels = [];
    }

    /// <summary>The view before may have nothing of the bones, whose sets then come for as long as the structure is shown.</summary>
    private void Show(JgInfoData info, TypeInfoData kind)
    {
        if (!ReferenceEquals(shown, info) || ModelControll.instance is not { } registry) return;
        List<string> missing = [.. VevaBlueformDefined.GetInstance()
            .GetBlueformNamesByModelNames(info.PartNames)
            .Where(set => LoadBlueform.instance?.FindBlueformInstance(set) is null)];
        loadedPzks.UnionWith(missing);
        registry.LoadBlueformsByModelNames(info.PartNames, missing, () =>
        {
            if (!ReferenceEquals(shown, info)) return;
            if (missing.Count > 0)
            {
                registry.GetCurrentModelData(info.veva_noun.submodelList);
                registry.InitModelState();
            }

            ShowBones(registry, info, kind);
        });
    }

    /// <summary>The bones keep their colliders: without them a tap on bare bone would pick an area on its far side.</summary>
    private void ShowBones(ModelControll registry, JgInfoData info, TypeInfoData kind)
    {
        ShowTools();
        PlaceCamera();
        controller.InitData(kind);
        LoadBoxes(registry, info.PartNames, kind, () => TakeBoxes(registry, info, kind));
    }

    private void LoadBoxes(ModelControll registry, List<string> parts, TypeInfoData kind, Action loaded)
    {
        var boxes = _bzjgDao.querypzkBySmName(string.Join(',', parts), kind.splitType, true).Split(',', StringSplitOptions.RemoveEmptyEntries);
        registry.JgBzAddBlueformsShowModels(boxes, allNeedPzk, "", out var sets, _ =>
        {
            pzkModels = [.. registry.pzkModels];
            loaded();
        });
        loadedPzks.UnionWith(sets);
    }

    private void TakeBoxes(ModelControll registry, JgInfoData info, TypeInfoData kind)
    {
        if (!ReferenceEquals(shown, info))
        {
            // The sub view was left while they loaded.
            registry.SetModelsVisible(pzkModels, false);
            return;
        }

        IsLoading = false;
        controller.Highlighter.Light(_bzjgDao.queryVevaBzjg(null, info.SmName, info.Rgb, kind.splitType) ?? [], kind);
        Scenes.SendEndTitleMsg();
    }
}
