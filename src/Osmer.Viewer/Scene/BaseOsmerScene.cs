using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>One page of the viewer: its model views, its functions, its UI, and its way from the start to the exit.</summary>
public abstract partial class BaseOsmerScene : IAssetOwner
{
    private const string ModelsType = "MODELS";
    private static int CountNo;
    private readonly Queue<int> ReverseModelLayerIDs = new([LayerId.ModelViewOne, LayerId.ModelViewTwo, LayerId.ModelViewThree]);

    /// <summary>A scene that shows the view of this number.</summary>
    protected BaseOsmerScene(string noun) : this(noun, ModelsType, OsmerSceneType.Models)
    {
        if (Manager.GetNounDBData(noun) is { } row) TakeRow(row);
    }

    protected BaseOsmerScene(veva_noun row) : this(row.nounNo, ModelsType, OsmerSceneType.Models) => TakeRow(row);

    /// <summary>A scene without a view row; the current view stays what it is.</summary>
    protected BaseOsmerScene(string noun, string sceneType) : this(noun, sceneType, OsmerSceneType.NoModels)
    {
    }

    private BaseOsmerScene(string noun, string sceneType, OsmerSceneType type)
    {
        SceneNoun = noun;
        SceneType = sceneType;
        Type = type;
        IndexNo = CountNo++;
        SceneRoot = new Entity(Manager.World, "Scene:" + noun);
        UiManager = new SceneUIManager(this);
        SetCustomThemConfig(true);
        GetPreScenePara();
    }

    /// <summary>Tells this scene from all others of the process, also from those of the same view.</summary>
    public int IndexNo { get; }

    public FunctionID Id => FunctionID.CurrentScence;

    public AddScentType StartupType { get; private set; } = AddScentType.Overlay;

    /// <summary>The number of the view, which is also the scene's name.</summary>
    public string SceneNoun { get; }

    public string SceneType { get; protected set; }

    public veva_noun? tempNoun { get; private set; }

    public OsmerSceneState State { get; private set; }

    /// <summary>An animation of the scene runs.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Started in the background and not continued yet.</summary>
    public bool IsBackGrouding { get; private set; }

    public bool AllAssetLoadedFlag { get; private set; }

    /// <summary>On its way out: sliding away, waiting for the loader, or gone. Its load no longer changes the scenes below.</summary>
    public bool IsLeaving { get; internal set; }

    /// <summary>Opens the same in the layout of the moment, in place of this; nothing when only the number of its view could.</summary>
    public Action? OpenAgain { get; protected internal set; }

    /// <summary>The request to which it has opened over another view; nothing when it was opened by its number.</summary>
    public object? OpenedBy { get; protected internal set; }

    /// <summary>Opened again it would lack something, such as what the user has written.</summary>
    public virtual bool HoldsWork => false;

    public OsmerSceneType Type { get; }

    public List<BaseSceneFunction> Functions { get; } = [];

    public List<BaseModelView> modelViewList { get; } = [];

    /// <summary>What the scene puts into the world hangs below this.</summary>
    public Entity SceneRoot { get; }

    public SceneUIManager UiManager { get; }

    public ChangeColorManager ccManager { get; } = new();

    private static SceneManagement Manager => SceneManagement.instance;

    [Offered]
    public veva_noun? GetVevaNoun() => tempNoun;

    [Offered]
    public int GetId() => IndexNo;

    [Offered]
    public bool IsPlayingAnimation() => IsPlaying;

    [Offered]
    public OsmerSceneType GetSceneType() => Type;

    [Offered]
    public string GetSceneName() => SceneNoun;

    [Offered]
    public OsmerSceneState GetSceneState() => State;

    public bool isRuning() => State == OsmerSceneState.Run;

    [Offered]
    public List<BaseModelView> GetModelViewList() => modelViewList;

    [Offered]
    public UiComponent? GetSceneUIPageRoot() => UiManager.UIPageRoot;

    /// <summary>Makes the scene's views and functions; whoever opens the scene calls it before adding the scene.</summary>
    public virtual void SceneBuild()
    {
    }

    /// <summary>For scenes that change the theme while they live.</summary>
    public virtual void SetCustomThemConfig(bool active)
    {
    }

    public void AddModelView(BaseModelView view)
    {
        if (!modelViewList.Contains(view)) modelViewList.Add(view);
    }

    /// <summary>The functions of this class in all views of the scene.</summary>
    public IEnumerable<T> FunctionsOfViews<T>() where T : BaseModelFunction => modelViewList.SelectMany(view => view.Functions).OfType<T>();

    public void AddSceneFunction(BaseSceneFunction function)
    {
        if (!Functions.Contains(function)) Functions.Add(function);
    }

    [Offered]
    public BaseSceneFunction? ReturnSceneFunByName(FunctionID id) => Functions.Find(function => function.Id == id);

    /// <summary>Hands out a render layer of its own for a view, as long as there are any.</summary>
    public int FetchModelLayer() => ReverseModelLayerIDs.TryDequeue(out var layer) ? layer : LayerId.Default;

    public virtual void Open()
    {
        Guard.Each(Functions, function => function.Open(), nameof(Open));
        Guard.Each(modelViewList, view => view.Open(), nameof(Open));
        UiManager.Open();
    }

    public virtual void Close()
    {
        Guard.Each(Functions, function => function.Close(), nameof(Close));
        Guard.Each(modelViewList, view => view.Close(), nameof(Close));
        UiManager.Close();
    }

    /// <summary>At the host's "back" it may ask in its own way whether to leave, and then goes by itself; false when it doesn't.</summary>
    /// <param name="agreed">To be called after a yes, before the scene goes.</param>
    public virtual bool AskToLeave(Action agreed) => false;

    public virtual void GotoBackground()
    {
        State = OsmerSceneState.Back;
        SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.ActiveToBackground);
        Close();
    }

    public virtual void RestoreToFront()
    {
        Manager.SetCurrentOsmerScene(this);
        ShowOwnView();
        if (IsBackGrouding)
        {
            ContinueStart();
            return;
        }

        State = OsmerSceneState.Run;
        PreSceneParaDic.Clear();
        GetPreScenePara();
        Open();
        // The one that was above may have left while its models were still to come.
        if (hasLoaded && !ViewSwitch.Current.IsOpening) ShowCover(false, 1, LOAD_STATE.NULL);
        SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.RestoreToFront);
        Manager.StartNextWaitingScene();
    }

    /// <summary>Ends the scene. While the loader still works for it, the page only closes and the rest follows when the loader has stopped.</summary>
    public virtual void Exit()
    {
        if (State == OsmerSceneState.Exit) return;
        IsLeaving = true;
        Manager.World.Routines.StopAll(SceneRoot);
        var loader = Manager.Loader;
        if (loader.IsDownloadingOrLoading(this))
        {
            Close();
            loader.StopAll(this, WaitForExit);
            return;
        }

        loader.ClearAll(this);
        State = OsmerSceneState.Exit;
        Guard.Each(Functions, function => function.Exit(), nameof(Exit));
        Guard.Each(modelViewList, view => view.Exit(), nameof(Exit));
        UiManager.Close();
        UiManager.Dispose();
        Dispose();
    }

    public void WaitForExit() => Exit();

    public virtual void Dispose()
    {
        SceneRoot.Destroy();
        SetCustomThemConfig(false);
    }

    [Offered]
    public virtual void Reset() => Guard.Each(modelViewList, view => view.Reset(), nameof(Reset));

    public void SetPlaying(bool playing)
    {
        if (playing && !IsPlaying) QualityManager.SetAppBusy();
        IsPlaying = playing;
    }

    /// <summary>A slide of this scene's page has ended.</summary>
    public virtual void AfterPageAnimationDone(SceneChangeAction mode)
    {
    }

    private void TakeRow(veva_noun row)
    {
        if (PublicData.instance is { } shared) shared.vevaNoun = row;
        SceneType = row.sceneType;
        tempNoun = row;
    }

    /// <summary>The current view is the one in front, whichever was made last. The base scene shows views without a scene, which set it themselves.</summary>
    internal void ShowOwnView()
    {
        if (tempNoun is not null && !Manager.isNullScene(this) && PublicData.instance is { } shared) shared.vevaNoun = tempNoun;
    }
}
