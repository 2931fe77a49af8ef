using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>A bookmark that the host keeps, as the upright layout saves them.</summary>
public sealed class KeptBookmark : MarkerData
{
    /// <summary>Their times are written without a blank behind the date.</summary>
    private const int DateLetters = 10, MinuteLetters = 16;

    public KeptBookmark(JObject record)
    {
        Record = record;
        (nounNo, createTime, btnType) = (MarkText.Of(record["appid"]), MarkText.Of(record["add_time"]), MarkKinds.Bookmark);
        if (createTime.Length > DateLetters) createTime = createTime.Insert(DateLetters, " ");
        title = createTime[..Math.Min(MinuteLetters, createTime.Length)];
        iconUrl = RowPictures.Kept + Path.GetFileName(MarkText.Of(record["icon_path"]));
        note = VevaNounDefined.GetInstance().GetNounDBData(nounNo)?.nounName ?? "";
    }

    public JObject Record { get; }
}
