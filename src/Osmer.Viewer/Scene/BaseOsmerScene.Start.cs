using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Scene;

public partial class BaseOsmerScene
{
    private const int MostScenesRemovedAtOnce = 5;
    private bool hasLoaded, hasStartedFunctions;

    /// <summary>Whatever its start mode says, the scenes below it stay for as long as it does.</summary>
    protected virtual bool KeepsScenesBelow => false;

    private bool OwesReplacement => StartupType == AddScentType.ReplaceCurrent && (!hasLoaded || KeepsScenesBelow);

    /// <summary>It can't begin yet, for what it needs first hasn't loaded.</summary>
    public bool IsComing => !hasLoaded && !IsLeaving;

    /// <summary>Its functions, or the panels that they asked for, are still on their way.</summary>
    public bool IsStarting => !hasStartedFunctions || State < OsmerSceneState.Run;

    /// <summary>All its views and functions take commands at once.</summary>
    public bool AllRun => Functions.TrueForAll(function => function.State >= FunctionState.Run)
        && modelViewList.TrueForAll(view => view.State >= ModelViewState.Run && view.Functions.TrueForAll(function => function.State >= FunctionState.Run));

    /// <summary>The host waits to hear that this scene stands.</summary>
    public bool OwesTitle { get; set; }

    /// <summary>Begins the start-up; the scene manager calls it when it adds the scene.</summary>
    public virtual void Start(AddScentType addType)
    {
        StartupType = addType;
        IsBackGrouding = addType == AddScentType.BackGround;
        State = OsmerSceneState.Init;
        if (!IsBackGrouding) ShowOwnView();
        EventController.Instance.AddATaskTOSystem(() => StartRoutine(Run()));
    }

    /// <summary>Goes on with a start that had halted in the background.</summary>
    public virtual void ContinueStart()
    {
        IsBackGrouding = false;
        EventController.Instance.AddATaskTOSystem(() => StartRoutine(HalfRunForBackGround()));
    }

    public virtual void Init() => osmer_log.osmer_write_log("BaseOsmerScene--base scene  init.");

    /// <summary>Every function has its UI: it is shown now.</summary>
    public virtual void UiInstanceAfter() => UiManager.DisplayAllPanel();

    /// <summary>The scene runs, so the next one that waits may start.</summary>
    public virtual void SceneEnterRun() => Manager.StartNextWaitingScene();

    /// <summary>The last asset of the scene is there.</summary>
    public virtual void AllAssetsLoaded() => AllAssetLoadedFlag = true;

    /// <summary>The scene has loaded: what its start mode says becomes of the scenes below it.</summary>
    public virtual void PostLoadProcess()
    {
        hasLoaded = true;
        if (KeepsScenesBelow) return;
        switch (StartupType)
        {
            case AddScentType.ReplaceCurrent:
                // One that was replaced before it had loaded had itself still a scene to replace.
                while (Manager.SceneBelow(this) is { } below && RemoveSceneBelow() && below.OwesReplacement) ;
                break;
            case AddScentType.ExitOtherSameNameScene:
                Manager.RemoveOtherSameNameScene(this);
                break;
            case AddScentType.ExittoNull:
                var removed = 0;
                while (removed < MostScenesRemovedAtOnce && RemoveSceneBelow()) removed++;
                if (removed == MostScenesRemovedAtOnce)
                    osmer_log.osmer_write_log("BaseOsmerScene--scene management find too many scenes!!!!");
                break;
        }
    }

    /// <summary>Asks for a state; one that doesn't follow on the present state is refused.</summary>
    public void EnterState(OsmerSceneState state)
    {
        switch (State, state)
        {
            case (OsmerSceneState.Exit, _):
                return;
            case (OsmerSceneState.Null, OsmerSceneState.Init):
                State = state;
                return;
            case (OsmerSceneState.Init, OsmerSceneState.UIInstanceAfter):
                State = state;
                UiInstanceAfter();
                EnterState(OsmerSceneState.Run);
                break;
            case (OsmerSceneState.UIInstanceAfter, OsmerSceneState.Run) or (OsmerSceneState.Back, OsmerSceneState.Run):
                State = state;
                break;
            case (OsmerSceneState.Run, OsmerSceneState.Back):
                State = state;
                ShowCover(false, 1, LOAD_STATE.NULL);
                break;
            default:
                osmer_log.LogWarning($"BaseOsmerScene--state--OsmerSceneState.{State}---{state}---Error function state change.");
                break;
        }

        if (State == OsmerSceneState.Run) SceneEnterRun();
    }

    public void FunctuionEnterState(FunctionState state)
    {
        Guard.Each(Functions, function => function.EnterState(state), state.ToString());
        Guard.Each(modelViewList, view => Guard.Each(view.Functions, function => function.EnterState(state), state.ToString()), state.ToString());
    }

    public void ModelViewEnterState(ModelViewState state) => Guard.Each(modelViewList, view => view.EnterState(state), state.ToString());

    /// <summary>Moves the scene on when no function is left making its UI.</summary>
    public void UpdateFunctionUiInstanceAfterTOScene()
    {
        // A halted start stays halted, also when its last panel comes.
        if (IsBackGrouding) return;
        if (Functions.TrueForAll(function => function.IsLargeUiInstanceAfter())
            && modelViewList.TrueForAll(view => view.Functions.TrueForAll(function => function.IsLargeUiInstanceAfter())))
        {
            EnterState(OsmerSceneState.UIInstanceAfter);
        }
    }

    /// <summary>Once all views and functions run, tells the host that the scene stands, unless one of them does that itself.</summary>
    internal void TellTitleWhenAllRun()
    {
        if (!OwesTitle || IsLeaving) return;
        List<BaseFunction> functions = [.. Functions, .. modelViewList.SelectMany(view => view.Functions)];
        if (modelViewList.Exists(view => view.TellsTitle || view.State < ModelViewState.Run)) return;
        if (functions.Exists(function => function.TellsTitle || function.State < FunctionState.ReadyToRun)) return;
        TellTitle();
    }

    /// <summary>Tells the host that the scene stands, so that it can take its loading screen away.</summary>
    public void TellTitle()
    {
        OwesTitle = false;
        osmer_log.osmer_write_log("title");
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.title, "");
    }

    /// <summary>Hands the load lists of all views to the loader.</summary>
    public void AssetLoad()
    {
        var emergency = new List<LoadListItem>();
        var normal = new List<LoadListItem>();
        var downloads = new List<DownloadFileInfo>();
        foreach (var view in modelViewList)
        {
            emergency.AddRange(view.GetEmergencyAsset());
            normal.AddRange(view.GetNormalAsset());
            downloads.AddRange(view.GetDownloadList());
        }

        foreach (var item in emergency.Concat(normal)) item.loaded_scene = SceneNoun;
        if (emergency.Count > 0) emergency[^1].SetLoadFlagEnd(true);
        if (normal.Count > 0) normal[^1].SetLoadFlagEnd(false);
        var last = normal.LastOrDefault() ?? emergency.LastOrDefault();
        if (last is null && downloads.Count == 0)
        {
            AfterNothingLoaded();
            return;
        }

        last?.SetLastOne();
        ShowCover(true, 0, LOAD_STATE.INIT);
        Manager.Loader.LoadModelforView(emergency, normal, downloads, last is null ? AfterNothingLoaded : afterassetload, SceneType == SceneManagement.NullType ? 0 : -1);
    }

    /// <summary>The assets without which nothing can begin have loaded.</summary>
    public void afterassetload()
    {
        if (IsLeaving) return;
        Guard.Each(Functions, function => function.SetAssetLoadedFlag(), "loading");
        Guard.Each(modelViewList, view => view.SetAssetLoadedFlag(), "loading");
        PostLoadProcess();
    }

    private void AfterNothingLoaded()
    {
        AllAssetLoadedFlag = true;
        // No loader will lift the cover under which the view was opened.
        if (OwesTitle && !IsLeaving && !ViewerContext.Current.Neighbours.LoadingCover.ShowsTrouble) ShowCover(false, 1, LOAD_STATE.NULL);
        afterassetload();
    }

    /// <summary>The full start, one step a frame.</summary>
    private IEnumerator<Step?> Run()
    {
        yield return null;

        Init();
        ModelViewEnterState(ModelViewState.Init);
        FunctuionEnterState(FunctionState.Init);
        yield return null;

        FunctuionEnterState(FunctionState.UIInstance);
        if (StartupType == AddScentType.BackGround) yield break;
        AssetLoad();
        UpdateFunctionUiInstanceAfterTOScene();
        OpenInFront(modelViewList, view => view.Open());
        OpenInFront(Functions, function => function.Open());
        yield return null;

        for (var rest = RunFunctions(); rest.MoveNext();) yield return rest.Current;
    }

    /// <summary>The second half of a start that had halted in the background.</summary>
    private IEnumerator<Step?> HalfRunForBackGround()
    {
        AssetLoad();
        UpdateFunctionUiInstanceAfterTOScene();
        OpenInFront(modelViewList, view => view.Open());
        yield return null;

        OpenInFront(Functions, function => function.Open());
        yield return null;

        for (var rest = RunFunctions(); rest.MoveNext();) yield return rest.Current;
    }

    private IEnumerator<Step?> RunFunctions()
    {
        FunctuionEnterState(FunctionState.UIInstanceAfter);
        yield return null;

        FunctuionEnterState(FunctionState.ReadyToRun);
        yield return null;

        FunctuionEnterState(FunctionState.Run);
        hasStartedFunctions = true;
    }

    /// <summary>A scene may be covered or left as soon as it runs; what is left to open then opens when it comes back.</summary>
    private void OpenInFront<T>(List<T> all, Action<T> open) where T : class
    {
        if (State != OsmerSceneState.Back && !IsLeaving) Guard.Each(all, open, nameof(Open));
    }

    private static void ShowCover(bool isShown, float percent, LOAD_STATE state)
    {
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, isShown, percent, state, false);
    }

    /// <summary>The routine belongs to the scene's root and ends with it.</summary>
    private void StartRoutine(IEnumerator<Step?> steps)
    {
        if (!IsLeaving) Manager.World.Routines.Start(SceneRoot, steps);
    }

    private bool RemoveSceneBelow()
    {
        var below = Manager.SceneBelow(this);
        if (below is null || Manager.isNullScene(below)) return false;
        Manager.RemoveSceneInBackGround(below);
        return true;
    }
}
