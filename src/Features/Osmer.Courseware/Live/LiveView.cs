namespace Osmer.Courseware;

/// <summary>Brings the view that a page wants to the front, behind the deck.</summary>
public sealed class LiveView
{
    private const string WholeBody = "JCMXST001M";

    private string? asked;

    /// <summary>The view that was asked for last stands in front, and nothing went wrong on its way.</summary>
    public bool Stands => asked is not null && !Switch.OwesTitle && FrontNoun == asked && !ProductLoadingManager.Instance.ShowsTrouble;

    private static ViewSwitch Switch => ViewSwitch.Current;

    private static SceneManagement Scenes => SceneManagement.instance;

    private static string? FrontNoun => FrontView.OwnScene?.SceneNoun ?? (OlderViews.Current.IsOpen ? PublicData.instance?.vevaNoun?.nounNo : null);

    /// <summary>Loads the whole body ahead, unless a page has wanted a view already.</summary>
    public void LoadBody()
    {
        if (asked is null) Ask(WholeBody);
    }

    /// <summary>Opens a view as it begins; over when it stands or has been refused.</summary>
    public Step Open(string noun)
    {
        if (asked != noun || !Switch.OwesTitle) Ask(noun);
        return Step.Until(() => !Switch.OwesTitle);
    }

    /// <summary>Shows a snapshot in its view, which is opened unless it stands; without one, the view stays what it is.</summary>
    public IEnumerator<Step?> Restore(allMarkCompress? shot)
    {
        var noun = shot?.noneName is { Length: > 0 } named ? named : asked ?? WholeBody;
        if (asked != noun || !Stands) yield return Open(noun);
        if (shot is null || !Stands) yield break;
        // A part that came later would be as the view has it, not as the snapshot says.
        yield return Step.Until(() => !ViewerContext.Current.Neighbours.Loader.isBusy()
            || (shot.mdatas ?? []).TrueForAll(state => FrontView.Current?.Parts.ContainsKey(state.N) != false));
        ShotManager.instance.RevertShot(shot);
        // One that tells only the pose was taken in another window than this frame.
        if (shot.Seen is null && FrontView.Current?.Body is { } body) RoomFit.Of(body.Entity.World)?.Show(body);
    }

    /// <summary>Puts down the view's pen and other tools: their panels are about to go, and they would keep the swipes.</summary>
    public static void PutToolsDown()
    {
        Tell(SceneMessageCMD.PPTWindowRecovery);
        Tell(SceneMessageCMD.CloseTeach);
        // The browser of models covers the whole body.
        UIManager.HideModule(UIModuleName.RightMainPanelH, true);
        if (UIFunction.instance is { IsBrushMode: true } toolbar) toolbar.EnterOrExitprintingModel(false);
        // In the frame no button of AR can be reached.
        ToolbarFeatures.Current.EndAR();
    }

    /// <summary>The view's home button leads back to the slide, not out of the lecture.</summary>
    public static void KeepInDeck() => Tell(SceneMessageCMD.IsExitToRN, ExitMode.removeToPPTPlay);

    /// <summary>Ends the scenes that the user has opened from the enlarged view.</summary>
    public void CloseSubScenes()
    {
        if (asked is null || Switch.OwesTitle || Scenes.SystemSceneQueue.FindLast(scene => scene.SceneNoun == asked) is not { } own) return;
        foreach (var above in Scenes.SystemSceneQueue.Skip(Scenes.FindCurrentOsmerScene(own) + 1).Reverse().ToList()) Scenes.RemoveSceneInBackGround(above);
    }

    private static void Tell(SceneMessageCMD command, object? parameter = null) =>
        FrontView.OwnScene?.SendMessageInScene(FunctionID.Scene, FunctionID.All, command, parameter);

    private void Ask(string noun)
    {
        asked = noun;
        // This mode gives the tool menu its form for courseware.
        Switch.OpenAnew(noun, AddScentType.ReplaceCurrent, PPTRkeyMode.None);
    }
}
