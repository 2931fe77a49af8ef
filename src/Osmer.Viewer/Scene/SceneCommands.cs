using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

/// <summary>The host's commands that leave scenes and set their surroundings.</summary>
public static class SceneCommands
{
    /// <summary>How the features that open a sub view without a scene leave it, by its type.</summary>
    public static Dictionary<string, Action> SubSceneExits => ViewerContext.Current.Shared<Exits>().ByType;

    private static SceneManagement Scenes => SceneManagement.instance;

    public static void Register(HostCommands commands)
    {
        commands.Register(SceneReactMessage.back, _ => GoBack());
        commands.Register(SceneReactMessage.HomeBack, GoHome);
        commands.Register(SceneReactMessage.CloseCurrentScene, _ => Scenes.RemoveScene());
        commands.Register(SceneReactMessage.SetBgBlack, _ => SceneEvenrimentSetting.instance?.SetBgBlack());
        commands.Register(SceneReactMessage.SetBgGray, _ => SceneEvenrimentSetting.instance?.SetBgGray());
        commands.Register(SceneReactMessage.SetBgWhite, _ => SceneEvenrimentSetting.instance?.SetBgWhite());
        commands.Register(SceneReactMessage.SetLightValue, data => SceneEvenrimentSetting.instance?.SetLightColor(int.Parse(data)));
    }

    private static void GoBack()
    {
        if (Scenes.isPageChanging) return;
        if (Scenes.isNullScene(Scenes.getCurrentScene()))
        {
            SystemManager.DispatchGameBack();
            LeaveSubScene();
            return;
        }

        Scenes.SceneBackProcess();
        if (Scenes.isNullScene(Scenes.getCurrentScene())) Tell(FrameWorkMessage.BackHome);
        else Tell(SceneInnerMessage.exit);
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
        if (Scenes.ActualSceneBack()) return;
        osmer_log.osmer_write_log($"===HomeBack==={data}");
        SystemManager.DispatchGameHome();
    }

    private static void Tell(SceneInnerMessage message, string text = "") => VexaMessageManager.Instance?.SendMessageToRn(message, text);

    private static void Tell(FrameWorkMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private sealed class Exits
    {
        public Dictionary<string, Action> ByType { get; } = [];
    }
}
