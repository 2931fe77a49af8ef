/*
 * Gives HostCommands its first handlers, which answer questions, pass data on, write a log line or
 * do nothing. The constructor of HostCommands calls Register, and each handler runs later, when
 * its command comes. Two commands bring a user's token, and both store it through NoteUser. Only
 * TakeUser also hands it to PublicData and sees to the bookmarks.
 */
using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Core;

/// <summary>The host's commands that need no feature.</summary>
internal static class CoreCommands
{
    private const string SearchScene = "SearchScene";
    /// <summary>
    /// The settings keep the last user under this key; under another one he would not be found, and
    /// his bookmarks would stay for the next user.
    /// </summary>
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
        // An empty handler keeps HostCommands.Run from reporting these commands as not built yet.
        foreach (var command in Idle) commands.Register(command, _ => { });
        commands.Register(SceneReactMessage.IsLoadReady, _ => Answer(SceneInnerMessage.loadReadyFlag, Neighbours.Loader.getLoadReady()));
        commands.Register(SceneReactMessage.IsSearch, _ => Answer(SceneInnerMessage.IsSearch, IsSearching));
        commands.Register(SceneReactMessage.IsCloseSearch, _ => Answer(SceneInnerMessage.IsCloseSearch, IsSearching));
        commands.Register(SceneReactMessage.MarkName, name => VexaMessageManager.Instance?.TakeName(name));
        commands.Register(SceneReactMessage.GetToken, StoreToken);
        commands.Register(SceneReactMessage.SendUserData, TakeUser);
        commands.Register(SceneReactMessage.SetLanguage, language => MultiLanguageSystem.Instance.SetLanguage(language));
        commands.Register(SceneReactMessage.autoRot, _ => osmer_log.osmer_write_log("autoRot"));
        commands.Register(SceneReactMessage.ExitGame, data => osmer_log.osmer_write_log($"===ExitGame======{data}"));
        commands.Register(SceneReactMessage.RNSetQulity, Set.rnSetQulity);
        commands.Register(SceneReactMessage.RNSetLOG, Set.rnSetLog);
    }

    private static bool IsSearching => Neighbours.Scenes.CurrentSceneNoun == SearchScene;

    /// <summary>
    /// The answer travels as lower-case text, which bool.ToString would not give. Without a message
    /// manager it is dropped.
    /// </summary>
    private static void Answer(SceneInnerMessage message, bool answer) =>
        VexaMessageManager.Instance?.SendMessageToRn(message, answer ? "true" : "false");

    private static void StoreToken(string token)
    {
        // The log line leaves the token out, since it is secret.
        osmer_log.osmer_write_log("===get user token===");
        NoteUser(token);
    }

    /// <summary>Whoever comes after another one must not see what that one has kept here, whichever command names him first.</summary>
    private static void NoteUser(string token)
    {
        // Must read the stored token before the next line overwrites it. With "A" stored, "B"
        // makes the bookmarks go and "A" again keeps them; with none stored, nothing is forgotten.
        if (ViewerContext.Current.Settings.GetString(TokenKey) is { Length: > 0 } last && last != token) Neighbours.Bookmarks.Forget();
        ViewerContext.Current.Settings.SetString(TokenKey, token);
    }

    /// <summary>The server gives the bookmarks of a user who takes another's place, be it nobody's, and those that this device lacks; all others are here.</summary>
    private static void TakeUser(string data)
    {
        if (PublicData.instance is not { } shared) return;
        // A number is taken as its text, and a JSON null means nobody. Unreadable data, a missing
        // token or another type changes nothing, so the former user stays.
        if (Json.ParseObject(data)?["token"] is not { Type: JTokenType.String or JTokenType.Integer or JTokenType.Null } value)
        {
            EngineLog.Error("The host's user data names no token.");
            return;
        }

        var token = value.Type == JTokenType.Null ? "" : Json.TextOf(value);
        var before = shared.UserToken;
        shared.UserToken = token;
        NoteUser(token);
        // Comes after NoteUser, so AreMissing is asked when another user's bookmarks have already
        // been dropped. GetToken leaves shared.UserToken alone, so a new user whom it named first
        // still counts as new here.
        if (shared.UserToken != before || Neighbours.Bookmarks.AreMissing) Neighbours.Bookmarks.GetBookmarkFromWeb(shared.UserToken);
        else Neighbours.Bookmarks.InitBookmarks();
    }
}
