namespace Osmer.Viewer.Scene;

public partial class SceneManagement
{
    private static IEnumerable<SceneStartup> CacheSceneList => ViewQueue.Current.In(StartupState.WaitsForStack);

    /// <summary>Adds a scene on top; what becomes of those below follows from the start mode. A scene that comes too early waits.</summary>
    public void AddScene(BaseOsmerScene scene, AddScentType addType, float delayTime = 0)
    {
        QualityManager.SetAppBusy();
        AvoidDoubleClick();
        if (MustWait(scene, addType))
        {
            ViewQueue.Current.Hold(scene, addType);
            return;
        }

        var current = getCurrentScene();
        SystemSceneQueue.Add(scene);
        if (current is null || addType != AddScentType.BackGround) CurrentOsmerScene = scene;
        if (addType == AddScentType.Overlay) GotoBackgroundLater(current, delayTime);
        else if (addType != AddScentType.BackGround) current?.GotoBackground();
        scene.Start(addType);
    }

    /// <summary>Starts the scene that has waited longest, if its time has come, and with it those that are only prepared.</summary>
    public void StartNextWaitingScene()
    {
        while (CacheSceneList.FirstOrDefault() is { Scene: { } scene } next && !MustWait(scene, next.AddType))
        {
            ViewQueue.Current.Leave(next);
            AddScene(scene, next.AddType);
        }
    }

    /// <summary>Leaves the current scene: its page slides away and the one below runs again.</summary>
    public void RemoveScene()
    {
        CancelAvoidDoubleClickEvent();
        if (getCurrentScene() is { } current && !isNullScene(current))
            PlayPageChangeAnimation(current, SceneBelow(current), SceneChangeAction.Back);
    }

    /// <summary>Leaves the current scene in the next frame, and calls back when its page begins to slide.</summary>
    public IEnumerator<Step?> RemoveSceneSync(Action? callback)
    {
        CancelAvoidDoubleClickEvent();
        var leaving = getCurrentScene();
        yield return null;
        if (leaving is not null && !isNullScene(leaving)) PlayPageChangeAnimation(leaving, getPreScene(), SceneChangeAction.Back);
        callback?.Invoke();
    }

    /// <summary>Leaves a scene without bringing another one to the front.</summary>
    [Offered]
    public IEnumerator<Step?> RemoveSceneSync(BaseOsmerScene scene, Action? callback)
    {
        CancelAvoidDoubleClickEvent();
        if (isNullScene(scene)) yield return null;
        else PlayPageChangeAnimation(scene, null, SceneChangeAction.Back);
        callback?.Invoke();
    }

    /// <summary>Removes a scene at once. When it was the current one, the scene below takes its place.</summary>
    public void RemoveSceneInBackGround(BaseOsmerScene scene)
    {
        var wasCurrent = ReferenceEquals(CurrentOsmerScene, scene);
        if (TakeOffStack(scene) && wasCurrent) getCurrentScene()?.RestoreToFront();
    }

    public void RemoveOtherSameNameScene(BaseOsmerScene scene)
    {
        for (var i = SystemSceneQueue.Count - 1; i > 0; i--)
        {
            if (SystemSceneQueue[i] is var other && !ReferenceEquals(other, scene) && other.SceneNoun == scene.SceneNoun)
                RemoveSceneInBackGround(other);
        }
    }

    /// <summary>Goes straight back to the base scene.</summary>
    public void RemoveAllScene()
    {
        var hasRemoved = false;
        while (getCurrentScene() is { } current && !isNullScene(current) && TakeOffStack(current)) hasRemoved = true;
        if (hasRemoved) getCurrentScene()?.RestoreToFront();
    }

    /// <summary>Whether the view of this number stands in front, or doesn't stand yet.</summary>
    public bool IsComingOrInFront(string noun) =>
        ViewQueue.Current.Has(noun)
        || SystemSceneQueue.Exists(scene => scene.SceneNoun == noun && !scene.IsLeaving && (scene.IsComing || scene == CurrentOsmerScene))
        || (isNullScene(getCurrentScene()) && CurrentMainScene?.Secen_Noun == noun);

    /// <summary>Ends the scenes of some start modes that don't stand yet; true when one of them was in front already.</summary>
    public bool GiveUpComing(Func<AddScentType, bool> isMeant)
    {
        var current = getCurrentScene();
        // Making a scene has made its row the current one.
        if (ViewQueue.Current.GiveUp(view => view.State == StartupState.WaitsForStack && isMeant(view.AddType))) current?.ShowOwnView();
        if (isPageChanging) return false;
        foreach (var scene in SystemSceneQueue.FindAll(scene => scene.IsComing && !isNullScene(scene) && isMeant(scene.StartupType)))
            RemoveSceneInBackGround(scene);
        return getCurrentScene() != current;
    }

    /// <summary>One step back. Over a single scene, with no other view below it, the host is asked to leave the viewer instead.</summary>
    public void SceneBackProcess()
    {
        if (SystemSceneQueue.Count == 0 || isPageChanging) return;
        if (IsLastView) VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
        else RemoveScene();
    }

    /// <summary>Goes home from scenes. A single one slides away, and that is all; after several, and without any, everybody else has to go home too.</summary>
    public bool ActualSceneBack()
    {
        if (IsLastView)
        {
            RemoveScene();
            return true;
        }

        if (getCurrentScene() is { } current && !isNullScene(current))
        {
            RemoveAllScene();
            return false;
        }

        osmer_log.error_log("RemoveScene return false");
        return false;
    }

    /// <summary>Brings a scene of the stack to the front, also one that waits in the background for its first time.</summary>
    [Offered]
    public bool ChangeSceneToFront(string SceneName)
    {
        if (isPageChanging || SystemSceneQueue.Count < 2 || FindScene(SceneName) is not { } scene) return false;
        var current = getCurrentScene();
        if (ReferenceEquals(scene, current)) return true;
        if (scene.State is not (OsmerSceneState.Back or OsmerSceneState.Init)) return false;
        current?.GotoBackground();
        scene.RestoreToFront();
        return true;
    }

    /// <summary>There is a single scene, and no other view below it.</summary>
    internal bool IsLastView => IsOnlyScene && !OlderViews.Current.IsOpen;

    /// <summary>There is a single scene, and a view without one below it.</summary>
    internal bool LiesOverOlderView => IsOnlyScene && OlderViews.Current.IsOpen;

    private bool IsOnlyScene => SystemSceneQueue.Count == 2 && isNullScene(SystemSceneQueue[0]);

    private bool MustWait(BaseOsmerScene scene, AddScentType addType)
    {
        if (scene.SceneNoun is not (BaseNoun or InitNoun) && FindScene(BaseNoun) is null) return true;
        if (isPageChanging) return true;
        return addType != AddScentType.BackGround && getCurrentScene() is { State: not OsmerSceneState.Run };
    }

    /// <summary>The bottom scene stays: nothing could take its place.</summary>
    private bool TakeOffStack(BaseOsmerScene scene)
    {
        var index = SystemSceneQueue.IndexOf(scene);
        if (index == 0) return false;
        if (ReferenceEquals(CurrentOsmerScene, scene) && index > 0) CurrentOsmerScene = SystemSceneQueue[index - 1];
        SystemSceneQueue.Remove(scene);
        scene.Exit();
        return index > 0;
    }

    private void GotoBackgroundLater(BaseOsmerScene? scene, float delayTime)
    {
        if (scene is null) return;
        Timers.registerOnetimeTimer("SceneDelayBackground" + scene.IndexNo, delayTime, () =>
        {
            // By now the user may have come back to it, or have left it for good.
            if (scene.State == OsmerSceneState.Run && !ReferenceEquals(getCurrentScene(), scene)) scene.GotoBackground();
        });
    }
}
