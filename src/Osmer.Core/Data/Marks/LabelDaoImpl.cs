/*
 * Sends marks to the server as JSON and turns its answers into what the user is told. Saving goes
 * through Post, which yields Saved or a message to show, so callers compare with Saved to learn
 * the outcome. The two reading methods give an empty list or text when the answer holds nothing
 * usable. Answers are handled on the main thread, where a new mark also receives its number.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Saves marks on the server, and reads their texts.</summary>
public sealed class LabelDaoImpl : LabelDao
{
    public const string Saved = "0";

    private const string Folder = "/somatrix/app/marker/new/";
    /// <summary>
    /// Number of the text shown when a refusal brings no message fit for the user.
    /// </summary>
    private const int NotSavedText = 3600;
    private static readonly TimeSpan ListTime = TimeSpan.FromSeconds(5);

    public Task<string> saveLabel(MarkerEntity marker)
    {
        // Set before the marker is written as JSON, so that the body and the query name the same
        // business.
        marker.business = NetInterface.business;
        var business = NetInterface.Escape(marker.business);
        // A mark without a number is created, and the number from the reply is stored in the
        // marker before the task ends; saving the same object again therefore updates that mark.
        // After a failed save it still has no number, and the next try creates it again.
        return IsNone(marker.mkNo)
            ? Post($"{Folder}save?business={business}&saveKey={marker.SaveKey}", Json.Write(marker), reply => marker.mkNo = MarkText.Of(reply["mkNo"]))
            : Post($"{Folder}update?business={business}", Json.Write(marker));
    }

    public Task<List<MarkerClassifyEntity>> getAllMarkerClassify() =>
        WebLink.Current.Get(HttpHelper.AddToken(Api.BaseUrlJiePou + "/somatrix/app/marker/partTreeList?code=MARKER_PART"), ListTime).OnMainThread(reply =>
            MarkerClassifyEntity.Of((ServerReply.Successful(reply.Text)?["result"] as JArray ?? []).OfType<JObject>().Select(part => MarkText.Of(part["label"]))));

    public Task<string> SavePptMark(ShotItem shotItem) => Post(
        "/zorbel/app/bookmark/savePPTMark",
        Json.Write(new { mark_no = shotItem.markNo, mark_data = shotItem.mkdata, mark_type = shotItem.sceneType, shotItem.content }));

    /// <summary>
    /// Without a member number no request is made. A reply that doesn't contain "mark" counts as an
    /// empty list.
    /// </summary>
    public Task<string> getUserOldBookMark(string? mbId) => IsNone(mbId)
        ? Task.FromResult("")
        : HttpHelper.HTTPJsonGetNotToken($"{Api.BaseUrlJiePou}v1/app/xml/bookmark/listByMb?mb_id={NetInterface.Escape(mbId!)}")
            .OnMainThread(text => text?.Contains("mark", StringComparison.Ordinal) == true ? text : "");

    /// <summary>Nothing when the text is no mark.</summary>
    public MarkerEntity? getMarkerEntity(string? text) => MarkReader.Read(text);

    [Offered]
    public string getBtnType(MarkerEntity marker)
    {
        (int Count, string Kind)[] contents =
            [(marker.markerDraws.Count, MarkKinds.Drawing), (marker.markerViews.Count, MarkKinds.Labels), (marker.markerImgs.Count, MarkKinds.Images)];
        // Names the kinds that are present, in the order above: two drawings and one image give
        // the kinds for drawings and images, joined by a comma. A mark with none of the three is a
        // plain bookmark.
        return string.Join(',', contents.Where(content => content.Count > 0).Select(content => content.Kind).DefaultIfEmpty(MarkKinds.Bookmark));
    }

    /// <summary>
    /// The word "null" counts as no number, just like a blank.
    /// </summary>
    private static bool IsNone(string? number) => string.IsNullOrWhiteSpace(number) || number == "null";

    /// <summary>
    /// Tries three readings of the reply in turn: a success, a refusal for lack of room with its
    /// own translated text, and any other refusal, for which the server's message is used if it has
    /// a fit one.
    /// </summary>
    private static Task<string> Post(string path, string body, Action<JObject>? saved = null) => HttpHelper.HTTPJsonPost(Api.BaseUrlJiePou + path, body).OnMainThread(reply =>
    {
        // The token is hidden before the reply goes into the log.
        osmer_log.osmer_write_log($"返回结果:{HttpHelper.HideToken(reply)}");
        if (ServerReply.Successful(reply) is { } success)
        {
            // Runs before Saved is returned, so whoever awaits the task finds the marker already
            // up to date.
            saved?.Invoke(success);
            return Saved;
        }

        if (ServerReply.NoRoomText(reply) is { } noRoom) return MultiLanguageSystem.Instance.GetTxtContent(noRoom);
        // A refusal must not read as a success, and the network's own words help nobody.
        var message = MarkText.Of(Json.ParseObject(reply)?["msg"]);
        return message is "" or Saved or "success" ? MultiLanguageSystem.Instance.GetTxtContent(NotSavedText) : message;
    });
}
