/*
 * Builds the addresses of the mark requests and judges their replies. Changes to marks go through
 * Checked, which hands on a reply only when its code is "0" and otherwise tells the user and gives
 * null, so callers need test for nothing but null. Details judges its own reply, because it wants
 * the marker inside it, and the address of the list is only built here and fetched by MarkList.
 */
using Newtonsoft.Json;

namespace Osmer.Marks;

/// <summary>What the browser asks of the server. A request that is refused tells the user so, and its task gives nothing.</summary>
internal static class MarkRequests
{
    private const string urlmark = "somatrix/app/marker/new/info/";
    private const string urlmarkList = "somatrix/app/marker/allPageList";
    private const string urlcollect = "somatrix/app/markercollect/add";
    private const string urlUncollect = "somatrix/app/markercollect/cancel/";
    private const string urlCopy = "/somatrix/app/marker/copy/";
    private const string urlDele = "/somatrix/app/marker/delete?mkNo=";
    private const string urlbatchDele = "/somatrix/app/marker/batchDelete";
    private const string urlUpload = "/somatrix/app/marker/upLoadStatus/";

    private static string Token => Uri.EscapeDataString(HttpHelper.getToken());

    /// <summary>Keeps caches on the way from answering.</summary>
    private static int Fresh => Random.Shared.Next(1, 20);

    /// <summary>
    /// Escaping would turn the commas between the parts into %2C, so they are put back: "a,b"
    /// becomes "a%2Cb" and then "a,b" again. A page holds up to 100 marks, and page counts from 1.
    /// </summary>
    public static string mark_urlist(string btnType, EnumBtnSortOrderII searchType, string label, int page) =>
        $"{Api.BaseUrlJiePou}{urlmarkList}?token={Token}&business={Escape(NetInterface.business)}&&searchType={searchType}"
        + $"&label={Escape(label).Replace("%2C", ",")}&page={page}&limit=100&btnType={Escape(btnType)}&Random={Fresh}";

    /// <summary>The whole text of a mark.</summary>
    public static Task<string?> Details(MarkerData mark, string btnType) =>
        Get($"{urlmark}{Escape(mark.mkNo)}?token={Token}&page=1&btnType={Escape(btnType)}&Random={Fresh}").OnMainThread(reply =>
        {
            // An empty marker object counts as none, just like a reply without one.
            if (Json.ParseObject(reply)?["marker"] is { HasValues: true } marker) return Json.TextOf(marker);
            Tell.Trouble(BrowserText.NotOpened);
            return null;
        });

    public static Task<HttpHelper.Result?> Collect(MarkerData mark) => Post(urlcollect, Json.Write(new { mark.title, mark.iconUrl, mark.mkNo }));

    /// <summary>
    /// A failed request is turned into its error message here, so that Checked gets a text to judge
    /// instead of a task that throws.
    /// </summary>
    public static Task<HttpHelper.Result?> Uncollect(MarkerData mark) => Checked(HttpHelper.HTTPJsonPut(Api.BaseUrlJiePou + urlUncollect + Escape(mark.mkNo), "")
        .ContinueWith(put => put.Exception?.GetBaseException().Message ?? put.Result, TaskScheduler.Default));

    public static Task<HttpHelper.Result?> Copy(MarkerData mark) => Post(urlCopy + Escape(mark.mkNo), "");

    public static Task<HttpHelper.Result?> Delete(MarkerData mark) => Checked(Get(urlDele + Escape(mark.mkNo)));

    /// <summary>
    /// The numbers travel as one string: 12 and 15 are sent as "12,15".
    /// </summary>
    public static Task<HttpHelper.Result?> DeleteSeveral(IEnumerable<string> numbers) => Post(urlbatchDele, Json.Write(new { mkNos = string.Join(',', numbers) }));

    public static Task<HttpHelper.Result?> Publish(MarkerData mark) => Post(urlUpload + Escape(mark.mkNo), "");

    /// <summary>
    /// Keeps signs such as / or &amp; inside a value from changing the path or the query.
    /// </summary>
    private static string Escape(string text) => Uri.EscapeDataString(text);

    private static Task<string> Get(string path) => HttpHelper.HTTPJsonGet(Api.BaseUrlJiePou + path);

    private static Task<HttpHelper.Result?> Post(string path, string body) => Checked(HttpHelper.HTTPJsonPost(Api.BaseUrlJiePou + path, body));

    /// <summary>
    /// Its null is what keeps a refused change out of the list: MarkList.DeleteTicked, for one,
    /// forgets the bookmarks only on a reply.
    /// </summary>
    private static Task<HttpHelper.Result?> Checked(Task<string> request) => request.OnMainThread(text =>
    {
        var reply = Read(text);
        if (reply?.code == "0") return reply;
        EngineLog.Error($"res  {reply?.code}msg  {HttpHelper.HideToken(reply?.msg ?? text)}");

        // The server explains in Chinese.
        if (ServerReply.NoRoomText(text) is { } noRoom) Tell.Trouble(noRoom);
        else Tell.Trouble(reply is { msg: not ("" or "error") } && !BrowserText.IsEnglish ? reply.msg : Tell.Text(BrowserText.Refused));
        return null;
    });

    private static HttpHelper.Result? Read(string text)
    {
        // Text that isn't JSON, such as an error message, becomes null and is then treated as a
        // refusal.
        try { return Json.Read<HttpHelper.Result>(text); }
        catch (JsonException) { return null; }
    }
}
