using Newtonsoft.Json.Linq;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>Opens views by their number, for the host as for every feature.</summary>
public sealed class ViewSwitch
{
    private const string RepeatTimer = "RepeatAppidCheck";
    private const float RepeatTime = 1;
    private readonly SceneUpdates updates = new();
    private WeakReference<BaseOsmerScene>? lastScene;
    private string repeatCacheAppid = "";
    private bool isCheckSubmodel;
    private (string Noun, PPTRkeyMode Mode)? lastAsked;

    /// <summary>A view for the front is asked for; it may be long in coming.</summary>
    public event Action? Asked;

    /// <summary>Another number as soon as another view is asked for, or the one on its way is given up or can't open. What waits for a view ends with it.</summary>
    public int Wish { get; private set; }

    public static ViewSwitch Current => ViewerContext.Current.Shared<ViewSwitch>();

    /// <summary>The scene that was opened last from outside, or the one to which the user has left it; the host's commands to the functions of a scene go there.</summary>
    public BaseOsmerScene? currentOsmerScene
    {
        get => lastScene?.TryGetTarget(out var scene) == true && scene.State != OsmerSceneState.Exit ? scene : lastScene is null ? null : FrontView.OwnScene;
        set => lastScene = value is null ? null : new(value);
    }

    /// <summary>Makes the scene of a list of exercises, by number and title; set by the feature that has them.</summary>
    public Func<string, string, BaseOsmerScene>? MakeExercise { get; set; }

    /// <summary>A view that will come to the front waits for its updates.</summary>
    public bool IsOpening => ViewQueue.Current.In(StartupState.Updates).Any(view => view.AddType != AddScentType.BackGround);

    /// <summary>A view that was asked for is still on its way, and will tell the host when it stands.</summary>
    public bool OwesTitle => IsOpening || IsCacheAppID() || (!Neighbours.LoadingCover.ShowsTrouble
        && (currentOsmerScene is { OwesTitle: true, IsLeaving: false } || (OlderViews.Current.IsOpen && !CopyAssets.IsLoadModelDone)));

    /// <summary>The number by which the view in front can be opened again; none while it is coming, and for what was made from another view or lies over one.</summary>
    public string? NounToOpenAgain => OwesTitle ? null : FrontView.OwnScene switch
    {
        null when OlderViews.Current.Served is { } main => main,
        null when Scenes.CurrentMainScene is null || Scenes.CurrentSubScene is not { Secen_Noun: var sub, SceneType: not SceneTYPE.POUMIAN } || sub == OlderViews.Current.Change?.Row.nounNo =>
            OlderViews.Current.Change?.Row.nounNo,
        ViewScene { Request: null, HoldsWork: false } scene
            when scene.GetType() == typeof(ViewScene) && scene == currentOsmerScene && !OlderViews.Current.IsOpen => scene.SceneNoun,
        _ => null,
    };

    public bool CanRetry => lastAsked is not null;

    private static IEnumerable<AppLoadInfo> CacheAppLoadInfo => ViewQueue.Current.In(StartupState.WaitsForLoader).Cast<AppLoadInfo>();

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>
    /// Opens a view; while the loader is busy, the view waits. The same one again within a second is taken for a slip, if it is
    /// on its way or in front.
    /// </summary>
    public void changeSubmodel(string appId, AddScentType type = AddScentType.ReplaceCurrent, PPTRkeyMode pptRkeyMode = PPTRkeyMode.CopyPTT)
    {
        PublicTools.SetTimeSample("change sub model " + appId);
        if (!IsRepeated(appId) || (OlderViews.Current.Change?.Row.nounNo != appId && !Scenes.IsComingOrInFront(appId))) OpenAnew(appId, type, pptRkeyMode);
    }

    /// <summary>Opens a view even if it was opened a moment ago, because it will be another one now.</summary>
    public void OpenAnew(string appId, AddScentType type = AddScentType.ReplaceCurrent, PPTRkeyMode pptRkeyMode = PPTRkeyMode.CopyPTT)
    {
        QualityManager.SetAppBusy();
        if (type != AddScentType.BackGround) Ask();
        if (type == AddScentType.ReplaceCurrent && SceneTable.FindExercise(appId) is null) Overtake();
        var view = new AppLoadInfo(appId, type, pptRkeyMode);
        if (!Neighbours.Loader.IsNeedWaitToloadAPP())
        {
            ActualChangeSubModel(view);
            return;
        }

        EngineLog.Write("Cache appid:" + appId);
        PublicTools.GetTimeSample();
        // The one before would be replaced as soon as it stood.
        if (type == AddScentType.ReplaceCurrent && CacheAppLoadInfo.LastOrDefault() is { AddType: AddScentType.ReplaceCurrent } before) ViewQueue.Current.Leave(before);
        ViewQueue.Current.Enter(StartupState.WaitsForLoader, view);
    }

    /// <summary>Opens a scene that the caller makes, as that of a mark, in place of the present one and of those on their way.</summary>
    public void Present(string sceneType, Func<BaseOsmerScene> make)
    {
        QualityManager.SetAppBusy();
        Ask();
        GiveUp();
        Overtake();
        lastAsked = null;
        Add(sceneType, make, AddScentType.ReplaceCurrent);
    }

    /// <summary>Opens a view and calls back when it stands.</summary>
    public void ChangeSubmodelSync(string appId, Action callback) => Tick.StartTasklingInvoke(OpenAndTell(appId, callback));

    /// <summary>Gives up the views that were asked for and have no scene yet; false when there were none.</summary>
    public bool GiveUp()
    {
        Wish++;
        var hadAny = ViewQueue.Current.GiveUp(view => view is { State: not StartupState.WaitsForStack, AddType: not AddScentType.BackGround });
        if (hadAny) Neighbours.Loader.RunWaiting();
        return hadAny;
    }

    /// <summary>Opens the view that was asked for last once more, in place of what has come of it.</summary>
    public void Retry()
    {
        if (lastAsked is not { } view) return;
        var wish = Wish;
        repeatCacheAppid = "";
        changeSubmodel(view.Noun, AddScentType.ReplaceCurrent, view.Mode);
        Wish = wish;
    }

    public bool IsCacheAppID() => CacheAppLoadInfo.Any();

    /// <summary>Opens the view that has waited longest; the loader calls it when it has nothing left to do.</summary>
    public void RunNextAppID()
    {
        if (CacheAppLoadInfo.FirstOrDefault() is not { } next) return;
        EngineLog.Write("run Cache appid:" + next.Noun);
        ActualChangeSubModel(next);
    }

    private void Ask()
    {
        Wish++;
        Asked?.Invoke();
    }

    private static IEnumerator<Step?> OpenAndTell(string appId, Action callback)
    {
        if (VexaMessageManager.Instance is { } bridge) bridge.titleCallback = callback;
        yield return null;
        Current.changeSubmodel(appId);
    }

    private bool IsRepeated(string appId)
    {
        if (isCheckSubmodel && appId == repeatCacheAppid) return true;
        repeatCacheAppid = appId;
        if (isCheckSubmodel) return false;
        isCheckSubmodel = true;
        EventController.Instance.systemTimerQueue.registerOnetimeTimer(RepeatTimer, RepeatTime, () => (isCheckSubmodel, repeatCacheAppid) = (false, ""));
        return false;
    }

    /// <summary>Views that would be replaced as soon as they stood give up their turn and their downloads.</summary>
    private static void Overtake()
    {
        ViewQueue.Current.GiveUp(view => view is { State: StartupState.Updates, AddType: AddScentType.ReplaceCurrent });
        if (Scenes.GiveUpComing(type => type == AddScentType.ReplaceCurrent)) ShowCover(true, 0, LOAD_STATE.WAIT, false);
    }

    private void ActualChangeSubModel(AppLoadInfo view)
    {
        if (SceneTable.FindExercise(view.Noun) is { } title)
        {
            ViewQueue.Current.Leave(view);
            if (MakeExercise is { } make) Add(SceneTYPE.exam2d, () => make(view.Noun, title), AddScentType.Overlay);
            else TellNotBuilt(view.Noun);
            Neighbours.Loader.RunWaiting();
            return;
        }

        if (view.AddType != AddScentType.BackGround)
        {
            ShowCover(true, 0, LOAD_STATE.WAIT, true);
            lastAsked = (view.Noun, view.pptRkeyMode);
        }

        PublicTools.GetTimeSample();
        ViewQueue.Current.Enter(StartupState.Updates, view);
        view.Updates = Tick.StartTasklingInvoke(UpdateAndSwitch(view));
    }

    private IEnumerator<Step?> UpdateAndSwitch(AppLoadInfo view)
    {
        bool loads;
        try
        {
            using (var steps = updates.Before(view.Noun, view.AddType != AddScentType.BackGround))
                while (steps.MoveNext()) yield return steps.Current;
            loads = SwitchChangeSubmodel(Scenes.GetNounDBData(view.Noun), view);
        }
        finally
        {
            if (view.State == StartupState.Updates) ViewQueue.Current.Leave(view);
        }

        if (!loads) Neighbours.Loader.RunWaiting();
    }

    /// <summary>Whatever a host asked to open, its loading screen can go.</summary>
    /// <param name="number">That of the view that should open, empty when none was named.</param>
    public static void TellNoSuchView(string? number) =>
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage("NoSuchView", new JObject { ["nounNo"] = number ?? "" }));

    /// <summary>False when nothing is left to load, for then the loader doesn't wake those behind the view by itself.</summary>
    private bool SwitchChangeSubmodel(veva_noun? row, AppLoadInfo view)
    {
        if (row is null)
        {
            osmer_log.error_log("当前视图不存在------请检查视图数据---" + view.Noun);
            TellNoSuchView(view.Noun);
            Refuse($"没有编号为 {view.Noun} 的视图。", $"There is no view with the number {view.Noun}.");
            return false;
        }

        if (!SceneFeatures.Current.HasSceneClass(row.sceneType))
        {
            currentOsmerScene = null;
            SceneManagement.instance.OpenInBaseScene(view.Noun);
            return true;
        }

        if (SceneTable.Find(row.sceneType) is not { } recipe || !SceneFeatures.Current.CanBuild(recipe))
        {
            TellNotBuilt(row.nounName.Length > 0 ? row.nounName : view.Noun);
            return false;
        }

        Add(row.sceneType, () => view.Scene = new ViewScene(recipe, view.Noun, view.pptRkeyMode), view.AddType);
        return view.AddType != AddScentType.BackGround;
    }

    private void Add(string sceneType, Func<BaseOsmerScene> make, AddScentType type)
    {
        if (OlderViews.Current.IsAside || (type == AddScentType.Overlay && OlderViews.Current.IsOpen))
        {
            OlderViews.Current.Cover();
        }
        else
        {
            SceneManagement.instance.CloseOlderView(sceneType);
            Neighbours.Models.ClearOldFrameworkScene();
        }

        Neighbours.Models.SetClickActive(true);
        var scene = currentOsmerScene = make();
        scene.OwesTitle = true;
        scene.SceneBuild();
        Scenes.AddScene(scene, type);
    }

    private static void TellNotBuilt(string name) => Refuse($"“{name}”暂时还不能打开。", $"“{name}” can't be opened yet.");

    /// <summary>Ends the cover and tells the user; the view that was open stays.</summary>
    private static void Refuse(string chinese, string english)
    {
        Current.Wish++;
        ShowCover(false, 1, LOAD_STATE.NULL, false);
        Tell.Trouble(MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? english : chinese);
    }

    private static void ShowCover(bool isShown, float percent, LOAD_STATE state, bool isAdvertisementFirst) =>
        Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, isShown, percent, state, isAdvertisementFirst);
}
