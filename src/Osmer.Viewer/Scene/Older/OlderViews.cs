using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Knows the modules of the views that stay in the base scene; each feature registers the lines of its own types.</summary>
public sealed class OlderViews
{
    private static readonly OlderViewLine Plain = new();

    private readonly Dictionary<string, OlderViewLine> lines = new()
    {
        [SceneTYPE.MODELS] = new() { Enter = _ => EnterModels(), Exit = _ => ExitModels() },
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

    /// <summary>It has the main toolbar, not only buttons of its own.</summary>
    internal bool HasToolbar => Change is { } change && LineOf(change.Row.sceneType).Canvas != MainCanvasMode.Hidden;

    /// <summary>The last change; one that isn't the last any more when its load ends has been overtaken.</summary>
    internal OlderViewChange? Change { get; set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public void Add(string sceneType, OlderViewLine line) => lines[sceneType] = line;

    /// <summary>Has the module of the open view note what it shows.</summary>
    internal Action? Keep() => Change is { } change ? LineOf(change.Row.sceneType).Keep?.Invoke() : null;

    internal OlderViewLine LineOf(string sceneType) => lines.GetValueOrDefault(sceneType, Plain);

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
