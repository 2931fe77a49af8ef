using System.Globalization;
using Newtonsoft.Json;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Relations;

namespace Osmer.Marks.Convert3DMark;

/// <summary>Turns a user's bookmarks of the earlier product into marks, one after the other, and tells the host how far it is.</summary>
public sealed class MarkConvertController
{
    private const string DoneMessage = "VelomarOldMarkConvertDone";
    private const float ListShare = 0.05f;

    /// <summary>The downloads have this share of the progress, and the conversions as much.</summary>
    private const float HalfShare = 0.475f;

    private Routine? conversion;

    public static MarkConvertController Instance => ViewerContext.Current.Shared<MarkConvertController>();

    /// <summary>While one conversion runs, no second begins: it would save every mark twice.</summary>
    public void GetUserBookMarksAndConvert(string mbId)
    {
        osmer_log.osmer_write_log("===VelomarOldMarkConvert===mdId====" + mbId);
        if (conversion is not { IsDone: false }) conversion = Tick.StartTasklingInvoke(Convert(mbId));
    }

    private static IEnumerator<Step?> Convert(string mbId)
    {
        SendProgress(0);
        var list = LabelCtrl.Instance.labelDao.getUserOldBookMark(mbId);
        yield return Step.Of(list);
        if (Read<bookmark?[]>(list.Result) is { Length: > 0 } marks)
        {
            List<BookMarkEntity> entities = [];
            yield return Tick.StartTasklingInvoke(IEGetMarks([.. marks.OfType<bookmark>()], entities));
            yield return Tick.StartTasklingInvoke(Convert3DMark(new ResRelationDaoImpl().Convert3DToZentor(entities)));
            ConvertDone();
        }
        VexaMessageManager.Instance?.SendMessageToRn(DoneMessage);
    }

    /// <summary>Passes over those whose snapshot can't be had.</summary>
    private static IEnumerator<Step?> IEGetMarks(bookmark[] marks, List<BookMarkEntity> entities)
    {
        foreach (var (place, mark) in marks.Index())
        {
            var request = WebLink.Current.Get(mark.mark);
            yield return Step.Of(request);
            if (request.Result.IsSuccess && Read<Mark3D>(request.Result.Text) is { } snapshot) entities.Add(new BookMarkEntity(snapshot, mark));
            else EngineLog.Error($"The earlier bookmark '{mark.name}' has no snapshot that can be read. {request.Result.Error}");
            SendProgress(ListShare + HalfShare * place / marks.Length);
        }
    }

    private static IEnumerator<Step?> Convert3DMark(List<BookMarkEntity> entities)
    {
        var rig = EarlierRig.Load();
        foreach (var (place, entity) in entities.Index())
        {
            // Each in a routine of its own, so that one that fails costs no other.
            yield return Tick.StartTasklingInvoke(new BookmarkConversion(entity, rig).Run());
            if (place + 1 < entities.Count) SendProgress(ListShare + HalfShare + HalfShare * (place + 1) / entities.Count);
        }
    }

    private static void ConvertDone()
    {
        osmer_log.error_log("转化完毕");
        SystemManager.DispatchGameHome();
        MarkThumbnail.DeleteUnused();
        SendProgress(1);
    }

    private static void SendProgress(float share) =>
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.markConvertProgress, share.ToString("0.00", CultureInfo.InvariantCulture));

    /// <summary>Reads single quotes too, in which the earlier server writes.</summary>
    private static T? Read<T>(string text) where T : class
    {
        try { return Json.Read<T>(text); }
        catch (JsonException) { return null; }
    }
}
