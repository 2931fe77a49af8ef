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
    private bool hadMainCanvas;

    public bool isSingle => shown is not null;

    /// <summary>The host's text; a mark that is taken here stores it.</summary>
    public string _bzStr { get; private set; } = "";

    private static SceneManagement Scenes => SceneManagement.instance;

    public void InitSingleData(string bzStr, TypeInfoData typeInfo)
    {
        if (JgInfoData.Read(bzStr) is not { } info) return;
        VexaMessageManager.Instance?.SendMessageToRn("openSubScene");
        if (!isSingle)
        {
            (kindBefore, hadMainCanvas) = (controller.typeInfoData, UIFunction.instance?.canvas_main.ActiveSelf == true);
            ShotManager.instance.SaveMainSceneShot();
        }

        ResetBeforeSingle();
        (_bzStr, shown, controller.typeInfoData) = (bzStr, info, typeInfo);
        Scenes.SetCurrentSubScene("bone_form", SceneTYPE.BONE_Form);
        Scenes.ChangeView(
            info.veva_noun with { sceneType = SceneTYPE.BONE_Form }, isSetCamera: false, isNeedXiaoRen: false, isNeedRightMenu: false, isNeedShot: false, afterLoaded: () => Show(info, typeInfo));
    }

    public void ExitSingleJGScene()
    {
        osmer_log.osmer_write_log("exitSubScene");
        VexaMessageManager.Instance?.SendMessageToRn("exitSubScene");
        ExitBZJG();
        ShotManager.instance.RecoveryMainSceneShot();
        ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        if (PublicData.instance?.vevaNoun?.nounNo == "VEVA0001") ViewerContext.Current.Neighbours.Toolbar.SetVevaHideBtnState(false);
        // The skeleton was painted before, and is so again.
        if (controller.IsIntoBzjgChange) controller.ChangeModelMat();
        else if (kindBefore is { } kind && kind != TypeInfoData.Plain) controller.InitData(kind);
    }

    /// <summary>Ends the sub view without bringing the one before back.</summary>
    public void ExitBZJG()
    {
        if (!isSingle) return;
        ResetBeforeSingle();
        shown = null;
        Scenes.ClearCurrentSubScene();
        ShowTools();
        foreach (var set in loadedPzks.Where(set => set != kindBefore?.loadModelName)) ViewerContext.Current.Neighbours.Loader.UnloadSecondAssets(set);
        loadedPzks.Clear();
        controller.ExitBzjgFunctionType();
    }

    /// <summary>Turns the structure back to how it was opened.</summary>
    public void PlaceCamera()
    {
        if (shown?.veva_bzjg.camera_params is { Length: > 0 } camera) CameraParamsOpera.instance?.ChangeCamera(camera);
        else osmer_log.osmer_write_log(controller.typeInfoData?.loadModelName + "单个摄像机参数为空");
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

    /// <summary>The bones keep their colliders: without them a tap on bare bone would pick an area on its far side.</summary>
    private void Show(JgInfoData info, TypeInfoData kind)
    {
        if (!ReferenceEquals(shown, info) || ModelControll.instance is not { } registry) return;
        ShowTools();
        PlaceCamera();
        controller.InitData(kind);
        var boxes = _bzjgDao.querypzkBySmName(string.Join(',', info.PartNames), kind.splitType, true).Split(',', StringSplitOptions.RemoveEmptyEntries);
        registry.JgBzAddBlueformsShowModels(boxes, allNeedPzk, "", out var sets, _ => TakeBoxes(registry, info, kind));
        loadedPzks.UnionWith(sets);
    }

    private void TakeBoxes(ModelControll registry, JgInfoData info, TypeInfoData kind)
    {
        pzkModels = [.. registry.pzkModels];
        if (!ReferenceEquals(shown, info))
        {
            // The sub view was left while they loaded.
            registry.SetModelsVisible(pzkModels, false);
            return;
        }

        controller.Highlighter.Light(_bzjgDao.queryVevaBzjg(null, info.SmName, info.Rgb, kind.splitType) ?? [], kind);
        Scenes.SendEndTitleMsg();
    }
}
