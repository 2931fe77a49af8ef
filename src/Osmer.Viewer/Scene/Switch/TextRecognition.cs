/*
 * Turns the key of a text that the host has read into a view for the host to open. GetOcrShitu is
 * a routine that asks the server and waits for the reply; Report then raises the cover and sends
 * the host the view's number, name and kind of page, so nothing is opened from here. A failed
 * request reaches the host as a tip instead, and goes to the log.
 */
using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Scene;

/// <summary>Finds the view that belongs to a printed page whose text the host has read.</summary>
public static class TextRecognition
{
    /// <summary>What the host calls the types of views that open in a scene only.</summary>
    private static readonly Dictionary<string, string> SceneKinds = new()
    {
        [SceneTYPE.ACUSystem] = "acu",
        [SceneTYPE.Oral] = "model",
        [SceneTYPE.DetailSystem] = "model",
    };

    public static IEnumerator<Step?> GetOcrShitu(string key)
    {
        yield return null;
        var request = HttpHelper.HTTPJsonGet(Address(key));
        yield return Step.Of(request);
        if (ServerReply.Successful(request.Result) is { } reply)
        {
            if (reply["result"] is JObject view) Report(Text(view, "nounNo"), Text(view, "nounName"), Text(view, "sceneType"));
            yield break;
        }

        // Where no object can be parsed from the reply the message stays empty, and the host still
        // gets its tip.
        var message = Json.ParseObject(request.Result) is { } failure ? Text(failure, "msg") : "";
        VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.OCRTip, Osmer_DirFiles.ToSixteen(message));
        osmer_log.error_log($"扫图失败，错误为---{message}");
    }

    private static string Address(string key) =>
        $"{Api.BaseUrlJiePou}{NetInterface.GetOcrShitu}key={NetInterface.Escape(key)}&business={NetInterface.business}&index=ocr"
        + $"&appVersion={NetInterface.AppVersion}&dbVersion={InitConfigHandler.currAppInfo.LocalDbVersion}&token={NetInterface.Escape(HttpHelper.getToken())}";

    /// <summary>
    /// A missing member and a JSON null both give an empty text, so Report never gets null from
    /// here.
    /// </summary>
    private static string Text(JObject record, string member) => record[member] is { Type: not JTokenType.Null } value ? Json.TextOf(value) : "";

    private static void Report(string nounNo, string nounName, string sceneType)
    {
        osmer_log.osmer_write_log($"nounNo=={nounNo}====sceneType==={sceneType}");
        // The page kind of the older views goes first, and SceneKinds only fills its gaps: Oral
        // without a page kind gives "model". A type known to neither ends here, before the cover
        // is raised.
        if ((OlderViews.Current.LineOf(sceneType).PageKind ?? SceneKinds.GetValueOrDefault(sceneType)) is not { } type) return;
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, true, 1, LOAD_STATE.NULL, false);
        VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.ExitSearch, new JObject
        {
            ["AppId"] = nounNo,
            ["AppName"] = nounName,
            ["AppType"] = type,
            ["SearchNo"] = nounNo,
            ["ResIcon"] = "",
            ["ResName"] = nounName,
        });
    }
}
