/*
 * Connects ultrasound to the viewer: PlugIn hands the methods below to the view table, the host's
 * commands, the toolbar and the view switch, which call them later. A position asked for by its
 * animation view travels through Module.AskedPosition: FindJoint sets it, Enter starts
 * TurnToAsked, and that clears it once the panel stands. MakeWay and Leave clear it too, which
 * calls the waiting task off. Take and Show save and restore what the panel shows, with the tab
 * following later in OpenTab.
 */
using Osmer.Module;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Registers ultrasound of the joints: its two kinds of views, its panels and the host's commands.</summary>
internal static class UltrasoundEntry
{
    private static JGCSControler Module => JGCSControler.Instance;

    /// <summary>
    /// To be called once: the subscriptions at its end add up, so a second call would have MakeWay
    /// and Leave answer each event twice.
    /// </summary>
    public static void PlugIn(Wiring wiring)
    {
        wiring.Panels.Add<JGCSPanel>();
        wiring.Panels.Add<CommonLeftPanelH>();
        wiring.Panels.Add<CommonLeftPanelV>();
        var choice = ViewChoice.Of<ProbeChoice>(Take, (chosen, _) => Show(chosen));
        wiring.OlderViews.Add(SceneTYPE.JGCS, wiring.OlderViews.LineOf(SceneTYPE.JGCS) with { Canvas = MainCanvasMode.Hidden, Enter = Enter, Exit = Exit, Choice = choice, IsOnItsWay = IsOnItsWay });
        wiring.OlderViews.Add(SceneTYPE.JGCS_ANIMATION, wiring.OlderViews.LineOf(SceneTYPE.JGCS_ANIMATION) with { Canvas = MainCanvasMode.Hidden, FindMain = FindJoint, Choice = choice, IsOnItsWay = IsOnItsWay });
        wiring.Commands.RegisterOpener(SceneReactMessage.OpenJGCSPanel, _ =>
        {
            // A request that comes while an earlier one still waits replaces it, so that only one
            // task goes on to open the list.
            Module.OpeningList?.Stop();
            Module.OpeningList = Tick.StartTasklingInvoke(IEOpenPanelByScreenMessage());
        });
        wiring.Commands.Register(SceneReactMessage.CloseJGCS, _ => Close());
        SceneCommands.PagesOverWork[SceneTYPE.JGCS] = Module.ReturnBelow;
        SceneCommands.SubSceneExits[SceneTYPE.JGCS_ANIMATION] = () => UIManager.GetModule<CommonLeftPanel>()?.GoBack();

        var toolbar = ToolbarFeatures.Current;
        toolbar.MainSceneUi[SceneTYPE.JGCS] = toolbar.SubSceneUi[SceneTYPE.JGCS_ANIMATION] = Module.SetPanelInUse;
        toolbar.SubSceneResets[SceneTYPE.JGCS_ANIMATION] = JGCSModelCtrl.instance.ResetJGDH;
        ShotManager.instance.MainSceneCameBack += JGCSModelCtrl.instance.ShowProbes;
        ViewSwitch.Current.Asked += MakeWay;
        SystemManager.OnHomeBack += Leave;
    }

    /// <summary>The list is for the view over which it was asked for, also if that is still coming.</summary>
    private static IEnumerator<Step?> IEOpenPanelByScreenMessage()
    {
        CommonLeftControler.Instance.CancelExit();
        var (view, wish) = (FrontView.Identity, ViewSwitch.Current.Wish);
        while (!UIManager.isReciveLandSpaceMsg)
        {
            // Read before the frame passes: the view may arrive during it, and OwesTitle is then
            // already false. The new identity is still accepted in that round; a change in a later
            // round, or another wish, gives the list up.
            var isComing = ViewSwitch.Current.OwesTitle;
            yield return null;
            if (isComing) view = FrontView.Identity;
            if (wish != ViewSwitch.Current.Wish || !Equals(view, FrontView.Identity)) yield break;
        }

        // Used up here, so that the next request waits for a message of its own.
        UIManager.isReciveLandSpaceMsg = false;
        Module.OpenList();
        ViewerContext.Current.Neighbours.LoadingCover.SetProgressPanelState(UIManager.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }

    private static void Close()
    {
        CommonLeftControler.Instance.OnHomeClicked(CloseAndExit, isShowTip: false);
        SystemManager.DispatchGameHome();

        static void CloseAndExit()
        {
            Module.Close();
            Module.DirectExitProductAction?.Invoke();
        }
    }

    /// <summary>
    /// Goes from the animation to its position, and from there to the noun of the position's
    /// muscle, which is null if no muscle is found. The position is remembered on the way,
    /// replacing one asked for earlier.
    /// </summary>
    private static string? FindJoint(string animation)
    {
        Module.AskedPosition = JGCSTantouDef.GetInstance().GetTantouByView(animation);
        return JGCSMuscleDef.GetInstance().GetMuscleOf(Module.AskedPosition)?.jg_muscle_noun;
    }

    private static void Enter(veva_noun view)
    {
        JGCSModelCtrl.instance.IntoJGCS(view);
        if (CommonLeftControler.HostListsJoints) JGCSControler.OpenSingleJgcsNoun();
        else JGCSControler.OpenJoint(JGCSDefinition.Of(view));
        // Started as a task because the panel may not exist yet at this point.
        if (Module.AskedPosition is { } position) Tick.StartTasklingInvoke(TurnToAsked(position));
    }

    /// <summary>The panel begins with the joint's first structure, so the position that the host named waits until it stands.</summary>
    private static IEnumerator<Step?> TurnToAsked(JGCSTanTouDefinition position)
    {
        while (Module.AskedPosition == position && (ViewSwitch.Current.OwesTitle || UIManager.GetModule<CommonLeftPanel>() is null)) yield return null;
        // The wait also ends when the request was cleared or replaced, so both conditions are
        // checked again.
        if (Module.AskedPosition != position || UIManager.GetModule<CommonLeftPanel>() is not { } panel) yield break;
        // Cleared before the search, so that IsOnItsWay doesn't stay true for a position whose
        // muscle isn't in the list.
        Module.AskedPosition = null;
        var muscle = CommonLeftControler.Instance.listdef?.FindIndex(listed => listed.jg_muscle_no == position.jg_muscle_no) ?? -1;
        if (muscle < 0) yield break;
        // The muscle comes first, since the position is one of its own.
        panel.ShowMuscle(muscle);
        panel.Choose(position);
    }

    /// <summary>
    /// The position counts only while it is shown; otherwise null stands for the overview, even if
    /// the module still holds a definition.
    /// </summary>
    private static ProbeChoice Take() =>
        new(CommonLeftControler.Instance.musleindex, Module.isTanTouShow ? Module.jGCSTanToudef?.jg_tantou_no : null)
        {
            HasSonogram = UIManager.GetModule<CommonLeftPanel>()?.OpenTab,
            IsBare = UIManager.GetModule<CommonLeftPanel>() is { IsBare: true },
            ListsMuscles = UIManager.GetModule<CommonLeftPanel>()?.ListsMuscles,
        };

    private static void Show(ProbeChoice chosen)
    {
        if (UIManager.GetModule<CommonLeftPanel>() is not { } panel) return;
        var position = Module.isTanTouShow ? Module.jGCSTanToudef?.jg_tantou_no : null;
        // Needed for another muscle, and also to get back to the overview: with muscle 2 saved
        // without a position, and a position of muscle 2 open now, ShowMuscle(2) runs although the
        // muscle is the same.
        if (chosen.Muscle != CommonLeftControler.Instance.musleindex || (chosen.Position is null && position is not null)) panel.ShowMuscle(chosen.Muscle);
        // A snapshot brings the small figure along, for which this view has no place.
        JGCSModelCtrl.instance.ShowProbes();
        // Looked up only after ShowMuscle, in the list as it stands then; a number that isn't in
        // it leaves the choice alone.
        if (chosen.Position != position && Module.currListTanTou?.Find(listed => listed.jg_tantou_no == chosen.Position) is { } asked) panel.Choose(asked);
        panel.IsBare = chosen.IsBare;
        panel.ListsMuscles = chosen.ListsMuscles ?? panel.ListsMuscles;
        // Kept in OpeningTab, so that IsOnItsWay reports the restoring as unfinished until the
        // task is done.
        if (chosen.HasSonogram != panel.OpenTab) Module.OpeningTab = Tick.StartTasklingInvoke(OpenTab(panel, chosen));
    }

    private static bool IsOnItsWay() => Module.AskedPosition is not null || JGCSModelCtrl.instance.isLoading || Module.OpeningTab is { IsDone: false };

    /// <summary>The body is fitted as it was before the sonogram lay beside it.</summary>
    private static IEnumerator<Step?> OpenTab(CommonLeftPanel panel, ProbeChoice chosen)
    {
        yield return Step.Until(() => !ViewerContext.Current.Neighbours.Loader.isBusy());
        yield return RoomFit.WhenStill(ViewerContext.Current.World);
        // Both waits take time: the panel may be gone or another position chosen by now, and the
        // tab is then left as it is.
        if (!panel.IsGone() && Module.jGCSTanToudef?.jg_tantou_no == chosen.Position) panel.OpenTab = chosen.HasSonogram;
    }

    /// <summary>A view is asked for. That of a joint takes its panel along when it ends, for exercises and slides only lie over it.</summary>
    private static void MakeWay()
    {
        // TurnToAsked compares with this in each round of its wait, and so ends by itself.
        Module.AskedPosition = null;
        Module.CloseList();
        if (!OlderViews.Current.IsOpen || SceneManagement.instance.CurrentMainScene is not { SceneType: SceneTYPE.JGCS }) Module.Close();
    }

    /// <summary>A reset loads the joint again, and its panel stays for that.</summary>
    private static void Exit(string comingType)
    {
        // With no view coming, or the joint's own animation, model and panel both stay. Another
        // joint view ends only the model's part, and other types go through Leave, which closes
        // the panel too.
        if (comingType is SceneManagement.NullType or SceneTYPE.JGCS_ANIMATION) return;
        if (comingType == SceneTYPE.JGCS) JGCSModelCtrl.instance.ExitJGCS();
        else Leave();
    }

    /// <summary>
    /// Reached from Exit and also directly from SystemManager.OnHomeBack.
    /// </summary>
    private static void Leave()
    {
        Module.AskedPosition = null;
        Module.Close();
        JGCSModelCtrl.instance.ExitJGCS();
    }
}
