namespace Osmer.Viewer.Scene;

/// <summary>Opens views by their number, for the host as for every feature.</summary>
public sealed class ViewSwitch
{
    private const string RepeatTimer = "RepeatAppidCheck";
    private const float RepeatTime = 1;
    private readonly List<AppLoadInfo> CacheAppLoadInfo = [];
    private WeakReference<BaseOsmerScene>? lastScene;
    private string repeatCacheAppid = "";
    private bool isCheckSubmodel;
    private int newest;

    public static ViewSwitch Current => ViewerContext.Current.Shared<ViewSwitch>();

    /// <summary>The scene that was opened last from outside; the host's commands to the functions of a scene go there.</summary>
    public BaseOsmerScene? currentOsmerScene
    {
        get => lastScene?.TryGetTarget(out var scene) == true && scene.State != OsmerSceneState.Exit ? scene : null;
        set => lastScene = value is null ? null : new(value);
    }

    /// <summary>Opens one of the exercises in finding acupoints, by number and title; set by the feature that has them.</summary>
    public Action<string, string>? OpenExercise { get; set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>Opens a view. The same one again within a second is taken for a slip; while the loader is busy, the view waits.</summary>
    public void changeSubmodel(string appId, AddScentType type = AddScentType.ReplaceCurrent, PPTRkeyMode pptRkeyMode = PPTRkeyMode.CopyPTT)
    {
        PublicTools.SetTimeSample("change sub model " + appId);
        if (IsRepeated(appId)) return;
        if (!Neighbours.Loader.IsNeedWaitToloadAPP())
        {
            ActualChangeSubModel(appId, type, pptRkeyMode);
            return;
        }

        EngineLog.Write("Cache appid:" + appId);
        PublicTools.GetTimeSample();
        // The one before would be replaced as soon as it stood.
        if (type == AddScentType.ReplaceCurrent && CacheAppLoadInfo is [.., { type: AddScentType.ReplaceCurrent }]) CacheAppLoadInfo.RemoveAt(CacheAppLoadInfo.Count - 1);
        CacheAppLoadInfo.Add(new AppLoadInfo(appId, type, pptRkeyMode));
    }

    /// <summary>Opens a view and calls back when it stands.</summary>
    public void ChangeSubmodelSync(string appId, Action callback) => Tick.StartTasklingInvoke(OpenAndTell(appId, callback));

    public bool IsCacheAppID() => CacheAppLoadInfo.Count > 0;

    /// <summary>Opens the view that has waited longest; the loader calls it when it has nothing left to do.</summary>
    public void RunNextAppID()
    {
        if (CacheAppLoadInfo.Count == 0) return;
        var next = CacheAppLoadInfo[0];
        CacheAppLoadInfo.RemoveAt(0);
        EngineLog.Write("run Cache appid:" + next.appId);
        ActualChangeSubModel(next.appId, next.type, next.pptRkeyMode);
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

    private void ActualChangeSubModel(string appId, AddScentType type, PPTRkeyMode pptRkeyMode)
    {
        if (SceneTable.FindExercise(appId) is { } title)
        {
            if (OpenExercise is { } open) open(appId, title);
            else TellNotBuilt(appId);
            return;
        }

        if (type == AddScentType.ReplaceCurrent) newest++;
        var turn = newest;
        ShowCover(true, 0, LOAD_STATE.WAIT, true);
        PublicTools.GetTimeSample();
        SceneUpdates.Run("veva_noun_update", ["veva_noun"], () =>
        {
            if (!IsOvertaken()) SwitchChangeSubmodel(SceneManagement.instance.GetNounDBData(appId), type, pptRkeyMode, appId, IsOvertaken);
        });

        bool IsOvertaken() => type == AddScentType.ReplaceCurrent && turn != newest;
    }

    private void SwitchChangeSubmodel(veva_noun? row, AddScentType type, PPTRkeyMode pptRkeyMode, string appId, Func<bool> isOvertaken)
    {
        if (row is null)
        {
            osmer_log.error_log("当前视图不存在------请检查视图数据---" + appId);
            Refuse($"没有编号为 {appId} 的视图。", $"There is no view with the number {appId}.");
            return;
        }

        if (SceneTable.Find(row.sceneType) is not { } recipe || !SceneFeatures.Current.CanBuild(recipe))
        {
            TellNotBuilt(row.nounName.Length > 0 ? row.nounName : appId);
            return;
        }

        Neighbours.Models.ClearOldFrameworkScene();
        Neighbours.Models.SetClickActive(true);
        SceneUpdates.RunFor(row.sceneType, () =>
        {
            if (isOvertaken()) return;
            var scene = new ViewScene(recipe, appId, pptRkeyMode) { OwesTitle = true };
            currentOsmerScene = scene;
            scene.SceneBuild();
            SceneManagement.instance.AddScene(scene, type);
        });
    }

    private static void TellNotBuilt(string name) => Refuse($"“{name}”暂时还不能打开。", $"“{name}” can't be opened yet.");

    /// <summary>Ends the cover and tells the user; the view that was open stays.</summary>
    private static void Refuse(string chinese, string english)
    {
        ShowCover(false, 1, LOAD_STATE.NULL, false);
        Neighbours.Ui.ShowAlert(MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? english : chinese);
        Neighbours.Loader.RunWaiting();
    }

    private static void ShowCover(bool isShown, float percent, LOAD_STATE state, bool isAdvertisementFirst) =>
        Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, isShown, percent, state, isAdvertisementFirst);
}
