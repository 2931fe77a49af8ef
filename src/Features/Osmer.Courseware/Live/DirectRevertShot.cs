using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Courseware;

/// <summary>Obtains the marks that pages show: from the device when it has them, else from the server.</summary>
public sealed class DirectRevertShot
{
    /// <summary>The ending of a state that a deck brings along, beside its page's pictures.</summary>
    public const string StateEnding = ".json";

    private const int MissingText = 5000;
    private const float ToastSeconds = 0.8f;

    private Routine? prefetch;

    public static DirectRevertShot Instance => ViewerContext.Current.Shared<DirectRevertShot>();

    /// <summary>Fetches the marks of a deck ahead, one after the other, up to the first that can't be had.</summary>
    public Routine GetEveryPageDataOfPPt(string pptPath)
    {
        prefetch?.Stop();
        var files = OrdinaryFile.AllIn(pptPath, CopyBookMark.MarkPrefix + "*");
        var wanted = files.Order(StringComparer.Ordinal).Where(file => !File.Exists(Path.ChangeExtension(file, StateEnding)));
        return prefetch = Tick.StartTasklingInvoke(FetchAll([.. wanted.Select(file => Path.GetFileNameWithoutExtension(file).ToLowerInvariant())]));
    }

    /// <summary>Hands over a mark, or nothing when it can't be had; the user is then told.</summary>
    /// <param name="broughtAlong">The file in which the deck itself may have it.</param>
    public IEnumerator<Step?> RevertMarkDataFromWeb(string markId, Action<ShotItem?> callBack, string? broughtAlong = null)
    {
        var mark = Read(broughtAlong);
        if (mark is null)
        {
            using var steps = GetMarkData(markId, found => mark = found);
            while (steps.MoveNext()) yield return steps.Current;
        }

        if (mark is null) ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(MissingText), ToastSeconds, ToastKind.Trouble);
        callBack(mark);
    }

    private static IEnumerator<Step?> FetchAll(List<string> markIdList)
    {
        foreach (var markId in markIdList)
        {
            ShotItem? mark = null;
            using var steps = GetMarkData(markId, found => mark = found);
            while (steps.MoveNext()) yield return steps.Current;
            if (mark is null) yield break;
        }

        osmer_log.error_log($"download  all page ppt data , sum count:{markIdList.Count}");
    }

    /// <summary>What the server sends is kept, so that the deck needs no network the next time.</summary>
    private static IEnumerator<Step?> GetMarkData(string markId, Action<ShotItem?> callBack)
    {
        var path = LocalPathOf(markId);
        var mark = Read(path);
        if (mark is null && path is not null)
        {
            var request = HttpHelper.HTTPJsonGet($"{Api.BaseUrlJiePou}zorbel/app/bookmark/getPPTMark?markNos={Uri.EscapeDataString(markId)}");
            yield return Step.Of(request);
            if ((mark = ReadReply(request.Result)) is null) EngineLog.Error("获取线上数据异常 !");
            else CopyBookMark.Instance.SaveLocalMarkData(path, mark);
        }

        callBack(mark);
    }

    /// <summary>The file of a mark, in whatever letter case it was written; none for a name that is no plain file name, for decks are foreign.</summary>
    private static string? LocalPathOf(string markId)
    {
        if (markId is "" or "." or ".." || markId.AsSpan().ContainsAny("/\\:\0")) return null;
        var folder = PPTGlobal.PPTDataPath;
        var known = Directory.Exists(folder) ? Directory.EnumerateFiles(folder) : [];
        return known.FirstOrDefault(file => Path.GetFileName(file).Equals(markId, StringComparison.OrdinalIgnoreCase)) ?? folder + markId;
    }

    private static ShotItem? Read(string? path)
    {
        try
        {
            return File.Exists(path) && CopyBookMark.Instance.GetPPTLocalData(path) is { mkdata.Length: > 0 } mark ? mark : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"The mark '{path}' can't be read: {error.Message}");
            return null;
        }
    }

    private static ShotItem? ReadReply(string reply) =>
        (ServerReply.Successful(reply)?["list"] as JArray)?.FirstOrDefault() is JObject mark && MarkText.Of(mark["mark_data"]) is { Length: > 0 } state
            ? new ShotItem { mkdata = state, sceneType = MarkText.Of(mark["mark_type"]), content = MarkText.Of(mark["content"]), markNo = MarkText.Of(mark["markId"]) }
            : null;
}
