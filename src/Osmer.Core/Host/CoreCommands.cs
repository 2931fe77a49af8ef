using static Osmer.Core.ReactMessage;

namespace Osmer.Core;

/// <summary>The host's commands that need no feature.</summary>
internal static class CoreCommands
{
    private const string SearchScene = "SearchScene";
    private const string TokenKey = "token";

    /// <summary>Hosts send these, and the viewer has nothing to do at them.</summary>
    private static readonly SceneReactMessage[] Idle =
    [
        SceneReactMessage.Null, SceneReactMessage.LoadPPTPanel, SceneReactMessage.PlayRemotePPT, SceneReactMessage.PlayOSMER,
        SceneReactMessage.clickHome, SceneReactMessage.iso, SceneReactMessage.singleShow, SceneReactMessage.UserStatusTourist,
        SceneReactMessage.VexaPauseUnloadResources, SceneReactMessage.RecoveryTemptBookMark, SceneReactMessage.OpenJLModelLib,
        SceneReactMessage.videoUrl,
    ];

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public static void Register(HostCommands commands)
    {
        foreach (var command in Idle) commands.Register(command, _ => { });
        commands.Register(SceneReactMessage.IsLoadReady, _ => Answer(SceneInnerMessage.loadReadyFlag, Neighbours.Loader.getLoadReady()));
        commands.Register(SceneReactMessage.IsSearch, _ => Answer(SceneInnerMessage.IsSearch, IsSearching));
        commands.Register(SceneReactMessage.IsCloseSearch, _ => Answer(SceneInnerMessage.IsCloseSearch, IsSearching));
        commands.Register(SceneReactMessage.GetToken, StoreToken);
        commands.Register(SceneReactMessage.SendUserData, TakeUser);
        commands.Register(SceneReactMessage.SetLanguage, language => MultiLanguageSystem.Instance.SetLanguage(language));
        commands.Register(SceneReactMessage.autoRot, _ => osmer_log.osmer_write_log("autoRot"));
        commands.Register(SceneReactMessage.ExitGame, data => osmer_log.osmer_write_log($"===ExitGame======{data}"));
        commands.Register(SceneReactMessage.RNSetQulity, Set.rnSetQulity);
        commands.Register(SceneReactMessage.RNSetLOG, Set.rnSetLog);
    }

    private static bool IsSearching => Neighbours.Scenes.CurrentSceneNoun == SearchScene;

    private static void Answer(SceneInnerMessage message, bool answer) =>
        VexaMessageManager.Instance?.SendMessageToRn(message, answer ? "true" : "false");

    private static void StoreToken(string token)
    {
        osmer_log.osmer_write_log("===get user token===");
        ViewerContext.Current.Settings.SetString(TokenKey, token);
    }

    /// <summary>A user whom the viewer knows already gets the bookmarks of this device, a new one those of the server.</summary>
    private static void TakeUser(string data)
    {
        if (PublicData.instance is not { } shared || Json.ParseObject(data)?["token"] is not { } value) return;
        var token = Json.TextOf(value);
        if (shared.UserToken == token)
        {
            Neighbours.Bookmarks.InitBookmarks();
            return;
        }

        shared.UserToken = token;
        ViewerContext.Current.Settings.SetString(TokenKey, token);
        Neighbours.Bookmarks.GetBookmarkFromWeb(token);
    }
}
