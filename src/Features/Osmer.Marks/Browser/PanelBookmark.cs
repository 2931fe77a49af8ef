namespace Osmer.Marks;

/// <summary>A bookmark of a view without a scene, which has a panel of its own for these. Whoever doesn't open that view any more finds it here.</summary>
public sealed class PanelBookmark : MarkerData
{
    public PanelBookmark(veva_bookmark bookmark)
    {
        Bookmark = bookmark;
        (title, createTime, nounNo, btnType) = (bookmark.name, bookmark.add_time, bookmark.appid, MarkKinds.Bookmark);
        iconUrl = bookmark.icon.Length > 0 ? RowPictures.Written + bookmark.icon : "";
        note = VevaNounDefined.GetInstance().GetNounDBData(bookmark.appid)?.nounName ?? "";
    }

    public veva_bookmark Bookmark { get; }
}
