using Osmer.Viewer.Leaving;
using Osmer.Viewer.Ui;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

/// <summary>The host's commands that leave scenes and set their surroundings.</summary>
public static class SceneCommands
{
    /// <summary>How the features that open a sub view without a scene leave it, by its type.</summary>
    public static Dictionary<string, Action> SubSceneExits => ViewerContext.Current.Shared<Exits>().ByType;

    /// <summary>What has the place of a view's body, by its type, and is no sub view. Each closes if it is open in the view in front, and says whether it has.</summary>
    public static Dictionary<string, Func<bool>> PagesInView => ViewerContext.Current.Shared<Exits>().InView;

    /// <summary>Pages that lie over a view, by their type. Each closes if the user would lose what waits below it, and says whether it has.</summary>
    public static Dictionary<string, Func<bool>> PagesOverWork => ViewerContext.Current.Shared<Exits>().OfPages;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>The scene that lies over a view without one.</summary>
    private static string? OverViewWithoutScene => Scenes.LiesOverOlderView ? Scenes.getCurrentScene()?.SceneNoun : null;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>Tells the host that something over a view has closed.</summary>
    public static void TellClosed(string type) => TellStep(Scenes.isNullScene(Scenes.getCurrentScene()) ? type : null);

    public static void Register(HostCommands commands)
    {
        commands.Register(SceneReactMessage.back, _ => GoBack());
        commands.Coming += command =>
        {
            if (commands.TakesScreen(command)) Scenes.Forget(GoBack);
        };
        commands.RegisterOpener(SceneReactMessage.HomeBack, GoHome);
        commands.Register(SceneReactMessage.CloseCurrentScene, _ => Scenes.RemoveScene());
        commands.Register(SceneReactMessage.SetBgBlack, _ => SceneEvenrimentSetting.instance?.SetBgBlack());
        commands.Register(SceneReactMessage.SetBgGray, _ => SceneEvenrimentSetting.instance?.SetBgGray());
        commands.Register(SceneReactMessage.SetBgWhite, _ => SceneEvenrimentSetting.instance?.SetBgWhite());
        commands.Register(SceneReactMessage.SetLightValue, data =>
        {
            if (HostNumber.Read(SceneReactMessage.SetLightValue, data) is { } step) SceneEvenrimentSetting.instance?.SetLightColor((int)step);
        });
    }

    private static void GoBack()
    {
        if (Neighbours.Slides.GoBack()) return;
        var coming = OverViewWithoutScene;
        if (GiveUpComing())
        {
            if (coming is null && Scenes.isNullScene(Scenes.getCurrentScene())) Tell(FrameWorkMessage.BackHome);
            TellStep(coming);
            return;
        }

        if (Scenes.isPageChanging)
        {
            Scenes.WhenPageIsGone(GoBack);
            return;
        }

        // The browser of models lies over the view, which then stays.
        if (UIManager.GetModule(UIModuleName.RightMainPanelH) is { isView: true })
        {
            UIManager.HideModule(UIModuleName.RightMainPanelH, true);
            TellClosed(UIModuleName.RightMainPanelH);
            return;
        }

        if (CloseOneOf(PagesOverWork)) return;
        if (Scenes.isNullScene(Scenes.getCurrentScene()))
        {
            UnsavedWork.Current.AskBeforeWiping(StepBackWithoutScene);
            return;
        }

        // The only scene stays, but at BackHome the host takes it away.
        if (Scenes.getCurrentScene()?.AskToLeave(TellLeft) != true) UnsavedWork.Current.AskBefore(StepBack);
    }

    private static void StepBackWithoutScene()
    {
        Neighbours.Toolbar.LeaveBrushMode();
        if (CloseOneOf(PagesInView)) return;
        // The view below a sub view must not hear of a step that is not its own.
        if (Scenes.CurrentSubScene is not { } sub || !SubSceneExits.ContainsKey(sub.SceneType)) SystemManager.DispatchGameBack();
        LeaveSubScene();
    }

    private static void StepBack()
    {
        if (CloseOneOf(PagesInView)) return;
        Scenes.getCurrentScene()?.SendMessageInScene(FunctionID.Scene, FunctionID.GIFShareFunction, SceneMessageCMD.StopRecordGIF);
        var closing = OverViewWithoutScene;
        Scenes.SceneBackProcess();
        TellStep(closing);
    }

    /// <summary>The same answers for a scene that goes by itself.</summary>
    private static void TellLeft()
    {
        if (Scenes.IsLastView) Tell(FrameWorkMessage.BackHome);
        TellStep(OverViewWithoutScene);
    }

    private static bool CloseOneOf(Dictionary<string, Func<bool>> pages)
    {
        if (pages.FirstOrDefault(page => page.Value()).Key is not { } closed) return false;
        TellClosed(closed);
        return true;
    }

    /// <summary>Alone, exit would tell the host of a view without a scene that he may leave.</summary>
    /// <param name="closed">What has closed over such a view; nothing over a scene.</param>
    private static void TellStep(string? closed)
    {
        if (closed is null) Tell(SceneInnerMessage.exit);
        else Tell(SceneInnerMessage.backSubSceneComplete, closed);
    }

    private static void LeaveSubScene()
    {
        if (Scenes.CurrentSubScene is not { } sub)
        {
            Tell(SceneInnerMessage.exit);
            return;
        }

        if (SubSceneExits.TryGetValue(sub.SceneType, out var exit)) exit();
        Tell(SceneInnerMessage.backSubSceneComplete, sub.SceneType);
    }

    private static void GoHome(string data)
    {
        GiveUpComing();
        if (Scenes.ActualSceneBack())
        {
            // The home event does the same where more than one scene was open. Here the page has to be gone first, for with it the cover goes.
            Scenes.WhenViewStands(() =>
            {
                if (!ViewSwitch.Current.IsOpening) Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, true, 1, LOAD_STATE.NULL, false);
            });
            return;
        }

        osmer_log.osmer_write_log($"===HomeBack==={data}");
        Neighbours.Toolbar.LeaveBrushMode();
        SystemManager.DispatchGameHome();
    }

    /// <summary>Gives up every view that is on its way, and with them the cover; true when that took a scene from the front.</summary>
    private static bool GiveUpComing()
    {
        var wasAskedFor = ViewSwitch.Current.GiveUp();
        // What was handed to it would else reach the view below.
        if (wasAskedFor) Scenes.GetParaToCurrentScene([]);
        var wasInFront = Scenes.GiveUpComing(type => type != AddScentType.BackGround);
        // Or they would take the next view for theirs.
        if (wasAskedFor || wasInFront) VexaMessageManager.Instance?.ClearTitleCallback();
        LiftCover();
        return wasInFront;
    }

    /// <summary>The cover of the start stays until the viewer is ready.</summary>
    private static void LiftCover()
    {
        if (Neighbours.Loader.getLoadReady()) Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }

    private static void Tell(SceneInnerMessage message, string text = "") => VexaMessageManager.Instance?.SendMessageToRn(message, text);

    private static void Tell(FrameWorkMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private sealed class Exits
    {
        public Dictionary<string, Action> ByType { get; } = [];

        public Dictionary<string, Func<bool>> InView { get; } = [];

        public Dictionary<string, Func<bool>> OfPages { get; } = [];
    }
}
