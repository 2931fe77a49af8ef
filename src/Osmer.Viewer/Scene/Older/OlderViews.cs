using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Knows the modules of the views that stay in the base scene; each feature registers the lines of its own types.</summary>
public sealed class OlderViews
{
    private static readonly OlderViewLine Unknown = new() { Place = OlderViewPlace.None, KeepsAssets = null };

    /// <summary>What is known of a type before its feature adds the module.</summary>
    private readonly Dictionary<string, OlderViewLine> lines = new()
    {
        [SceneTYPE.MODELS] = new() { LoadsAgain = true, PageKind = "model", Enter = _ => EnterModels(), Exit = _ => ExitModels() },
        [SceneTYPE.PLAIN] = new(),
        [SceneTYPE.ACU] = new() { LoadsAgain = true, PicksByItself = true, PageKind = "acu", Panel = toolbar => toolbar.canvasKWTMEntity },
        [SceneTYPE.PSJ] = new() { LoadsAgain = true, PageKind = "sign_new" },
        [SceneTYPE.CFD] = new() { PicksByItself = true },
        [SceneTYPE.CLD] = new() { KeepsAssets = null },
        [SceneTYPE.GJYD] = new() { KeepsAssets = null, LoadsAgain = true },
        [SceneTYPE.DZFX] = new(),
        [SceneTYPE.YOGA_ANIMATION] = new(),
        [SceneTYPE.ALL_START_STOP] = new() { LoadsAgain = true, PageKind = "sign_ssp", Panel = toolbar => toolbar.canvas_main },
        [SceneTYPE.ALL_BONE_STRUCTRURE] = new() { LoadsAgain = true, PicksByItself = true, PageKind = "sign_new", Panel = toolbar => toolbar.canvas_main },
        [SceneTYPE.ALL_BONE_SIGN] = new() { LoadsAgain = true, PicksByItself = true, PageKind = "sign_new", Panel = toolbar => toolbar.canvas_main },
        [SceneTYPE.ALL_BONE_Form] = new() { KeepsAssets = null, LoadsAgain = true, Panel = toolbar => toolbar.canvas_main },
        [SceneTYPE.KAYA] = new() { Panel = toolbar => toolbar.canvasSJKYEntity },
        [SceneTYPE.JGCS] = new() { LoadsAgain = true },
        [SceneTYPE.CirculatorySystem] = new() { PageKind = "model" },
        [SceneTYPE.CranialNerve] = new() { LoadsAgain = true, PageKind = "model" },
        [SceneTYPE.NerveConduction] = new() { PageKind = "xtjp_sjcd" },

        [SceneTYPE.BONE_STRUCTRURE] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true, PicksByItself = true },
        [SceneTYPE.BONE_SIGN] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true, PicksByItself = true },
        [SceneTYPE.BONE_Form] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true, HasEdgeTools = true },
        [SceneTYPE.START_STOP] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true, HasEdgeTools = true },
        [SceneTYPE.MUSCLE_ANIMATION] = new() { Place = OlderViewPlace.Sub, KeepsAssets = null, HasEdgeTools = true, PageKind = "animation" },
        [SceneTYPE.GUANJIE_ANIMATION] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true, HasEdgeTools = true },
        [SceneTYPE.GUPEN_ANIMATION] = new() { Place = OlderViewPlace.Sub, HasEdgeTools = true, Panel = toolbar => toolbar.canvasAnimEntity },
        [SceneTYPE.JGCS_ANIMATION] = new() { Place = OlderViewPlace.Sub, KeepsAssets = true },

        // Sub scenes that are no views.
        [SceneTYPE.ARTERY_SUPPORT] = Unknown with { KeepsAssets = true, HasEdgeTools = true },
        [SceneTYPE.NERVE_SUPPORT] = Unknown with { KeepsAssets = true, HasEdgeTools = true },
        [SceneTYPE.ZhenJiuMoShi] = Unknown with { HasEdgeTools = true },
    };

    private Entity? coveredBody;
    private OlderViewChange? aside;

    /// <summary>A view is about to enter its module: its type, and what the module calls when it ends.</summary>
    public event Action<string, Action>? OnInitSubmodel;

    /// <summary>The same with the view's number and type.</summary>
    public event Action<string, string>? OnInitMoudleController;

    /// <summary>Modules that hold much memory give it back.</summary>
    public event Action? OnUnload;

    /// <summary>The view is left: for another one of either kind, or for home.</summary>
    public event Action? Leaving;

    public static OlderViews Current => ViewerContext.Current.Shared<OlderViews>();

    /// <summary>A view without a scene stands or is loading, even if a scene lies over it.</summary>
    public bool IsOpen => Change is not null;

    /// <summary>A scene lies over it.</summary>
    public bool IsCovered => IsOpen && FrontView.OwnScene is not null;

    /// <summary>It waits below views that replace each other, and none of them ends it.</summary>
    public bool IsAside => IsOpen && Change == aside;

    /// <summary>The number of the view that the present one only serves, and with which it opens.</summary>
    public string? Served => SceneManagement.instance is { CurrentSubScene: { } sub, CurrentMainScene: { } main } && LineOf(sub.SceneType).FindMain is not null ? main.Secen_Noun : null;

    /// <summary>The last change; one that isn't the last any more when its load ends has been overtaken.</summary>
    internal OlderViewChange? Change { get; set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>Adds the module of a type, which begins with what <see cref="LineOf"/> tells of it.</summary>
    public void Add(string sceneType, OlderViewLine line) => lines[sceneType] = line;

    public OlderViewLine LineOf(string sceneType) => lines.GetValueOrDefault(sceneType, Unknown);

    /// <summary>What the type of the open view does; nothing while a scene is in front.</summary>
    internal OlderViewLine? InFront => Change is { } change && FrontView.OwnScene is null ? LineOf(change.Row.sceneType) : null;

    /// <summary>A scene with a body of its own lies over the view, whose body waits out of sight.</summary>
    internal void Cover() => (coveredBody = BodyStage.EnsureModelParent(ViewerContext.Current.World).Parent)?.SetActive(false);

    /// <summary>Brings the body back, and makes its view the current one again.</summary>
    internal void Uncover()
    {
        if (coveredBody is null) return;
        coveredBody.SetActive(true);
        coveredBody = null;
        var scenes = SceneManagement.instance;
        if ((scenes.CurrentSubScene ?? scenes.CurrentMainScene) is { } view && scenes.GetNounDBData(view.Secen_Noun) is { } row) PublicData.instance?.vevaNoun = row;
    }

    /// <summary>A sub view has made way for its main view again. One that is still loading ends by itself.</summary>
    internal void LeaveSub(veva_noun main)
    {
        if (Change is { } change && change.Row.nounNo != main.nounNo && CopyAssets.IsLoadModelDone) Change = change with { Row = main, AfterLoaded = null };
    }

    internal void SetAside(bool isAside)
    {
        aside = isAside ? Change : null;
        if (IsAside) Cover();
    }

    internal void TellStart(veva_noun row)
    {
        OnInitSubmodel?.Invoke(row.sceneType, () => { });
        OnInitMoudleController?.Invoke(row.nounNo, row.sceneType);
    }

    internal void TellUnload() => Guard.Raise(OnUnload, "a module that gives its memory back");

    internal void TellLeaving() => Guard.Raise(Leaving, "what ends with a view");

    private static void EnterModels()
    {
        Neighbours.Models.SetClickActive(true);
        Neighbours.Toolbar.ChangeToolsActive(true);
    }

    private static void ExitModels()
    {
        osmer_log.osmer_write_log("退出模型场景---------");
        Neighbours.Toolbar.CloseQuickHide();
    }
}
