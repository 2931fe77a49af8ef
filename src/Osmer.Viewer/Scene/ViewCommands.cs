using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

/// <summary>The host's commands that open views, and those that are meant for a function of the open scene.</summary>
public static class ViewCommands
{
    private const string SearchScene = "SearchScene";

    private static SceneManagement Scenes => SceneManagement.instance;

    public static void Register(HostCommands commands)
    {
        commands.RegisterOpener(SceneReactMessage.changeSubmodel, number => ViewSwitch.Current.changeSubmodel(number));
        commands.Register(SceneReactMessage.CloseSearchSceneOnModel, _ => CloseSearch());
        commands.Register(SceneReactMessage.JlClickShouYe, GoToFirstPage);
        commands.Register(SceneReactMessage.CancelDownload, _ => ViewerContext.Current.Neighbours.Loader.CancelDownload());
        commands.Register(SceneReactMessage.LandSpacePermission, TurnScreen);
        commands.Register(SceneReactMessage.UpdateDB, _ => UpdateTables());
        commands.Register(SceneReactMessage.OCR, RecogniseText);

        // The user may have isolated a part before he answered: that one is in front now.
        commands.RegisterForView(
            SceneReactMessage.CheckCameraAuth,
            _ => Scenes.getCurrentScene()?.SendMessageInScene(FunctionID.All, FunctionID.ARSlam, SceneMessageCMD.IsOpenAR, true));
        commands.Forward(SceneReactMessage.UnCheckCameraAuth, FunctionID.LeftMenu, SceneMessageCMD.IsOpenAR, _ => false);
        commands.Forward(SceneReactMessage.OpenImages, FunctionID.ImportImage, SceneMessageCMD.OpenImages, data => data, "===OpenImages===");
    }

    /// <summary>Takes on a command that is meant for what the view in front shows. Sent while a page is being left, it is for the view below.</summary>
    public static void RegisterForView(this HostCommands commands, SceneReactMessage command, Action<string> handler) =>
        commands.Register(command, data => Scenes.WhenViewStands(() => handler(data)));

    /// <summary>Whether a command that is coming brings something that a list or a browser over the view would hide. Without a view there are neither pens nor camera.</summary>
    public static bool IsSeenOverView(this HostCommands commands, SceneReactMessage command) =>
        commands.TakesScreen(command) || command is SceneReactMessage.modelList
        || (command is SceneReactMessage.voicePaint or SceneReactMessage.voiceAR && FrontView.Current?.Row is not null);

    /// <summary>Hands a command of the host on to a function of the scene that was opened last.</summary>
    public static void Forward(
        this HostCommands commands, SceneReactMessage command, FunctionID target, SceneMessageCMD message, Func<string, object?> parameter, string? log = null) =>
        commands.RegisterForView(command, data =>
        {
            if (log is not null) osmer_log.osmer_write_log($"{log}{data}");
            ViewSwitch.Current.currentOsmerScene?.SendMessageInScene(FunctionID.All, target, message, parameter(data));
        });

    private static void GoToFirstPage(string data)
    {
        if (Scenes.getCurrentScene() is not { } scene) return;
        if (scene.SceneNoun == SearchScene) CloseSearch();
        else scene.SendMessageInScene(FunctionID.CurrentScence, FunctionID.All, SceneMessageCMD.ReactNativeMessage, new RnVexaMessage(SceneReactMessage.JlClickShouYe, data));
    }

    private static void CloseSearch()
    {
        if (Scenes.getCurrentScene()?.SceneNoun == SearchScene) Scenes.RemoveScene();
        else if (Scenes.FindScene(SearchScene) is { } covered) Scenes.RemoveSceneInBackGround(covered);
        VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.closeVexaSearch, default(JObject));
    }

    private static void TurnScreen(string isLandscape) =>
        DeviceScreen.Current.Set(isLandscape == "true" ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait, false);

    private static void UpdateTables()
    {
        osmer_log.osmer_write_log("===开始检测db更新!");
        Tick.StartTasklingInvoke(new DbUpdateDaoImpl().updateDB());
    }

    private static void RecogniseText(string key)
    {
        osmer_log.osmer_write_log($"===OCR======{key}");
        Tick.StartTasklingInvoke(TextRecognition.GetOcrShitu(key));
    }
}
