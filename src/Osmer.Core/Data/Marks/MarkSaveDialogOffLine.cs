using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>The marks that are kept on this device. They lie in the Chinese database file, so that they stay in every language.</summary>
public sealed class MarkSaveDialogOffLine
{
    public const int OnlyOnServerText = 3601;

    /// <summary>For want of room.</summary>
    public const int NotKeptText = 3602;

    public static MarkSaveDialogOffLine Instance => ViewerContext.Current.Shared<MarkSaveDialogOffLine>();

    /// <summary>Marks are kept here instead of on the server.</summary>
    public static bool isOffLine => InitConfigHandler.currAppInfo.serverActive == "offline";

    private static DbRepository<MarkerEntityLocal> Table => DbRepository<MarkerEntityLocal>.OfUser();

    /// <summary>"0" when the mark is kept, else what the user is to be told.</summary>
    public string saveLabelOffline(MarkerEntity marker)
    {
        if (marker.markerViews.Count + marker.markerDraws.Count > 0) return MultiLanguageSystem.Instance.GetTxtContent(OnlyOnServerText);
        try
        {
            Table.Insert(new MarkerEntityLocal
            {
                mkNo = marker.mkNo ?? "",
                title = marker.title ?? "",
                note = marker.note ?? "",
                labels = marker.labels ?? "",
                iconUrl = marker.iconUrl ?? "",
                nounNo = marker.nounNo ?? "",
                width = $"{marker.width}",
                height = $"{marker.height}",
                markData = marker.markData ?? "",
                btnType = MarkKinds.Bookmark,
                createTime = ViewerContext.Current.World.Clock.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            });
            return LabelDaoImpl.Saved;
        }
        catch (InvalidOperationException error)
        {
            EngineLog.Error(error, "keeping a mark");
            return MultiLanguageSystem.Instance.GetTxtContent(NotKeptText);
        }
    }

    /// <summary>The marks that pass, or all. Their pictures are looked for in today's folder: it may have moved since.</summary>
    public List<MarkerEntityLocal> GetData(Func<MarkerEntityLocal, bool>? isWanted = null) =>
        [.. Table.Select(isWanted ?? (_ => true))
            .Select(mark => mark.iconUrl.Length == 0 ? mark : mark with { iconUrl = PublicData.instance!.filePath + Path.GetFileName(mark.iconUrl) })];

    public void RemoveLabelFromDb(string mkNo) => Table.Delete(new MarkerEntityLocal { mkNo = mkNo });
}
