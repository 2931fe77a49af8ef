using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The card of a bookmark: a click opens it, or ticks it while bookmarks are being deleted.</summary>
internal sealed class BookmarkItem : BrowserRow
{
    private readonly UiButton btnSelect;

    /// <param name="ticked">Is told when the tick comes or goes.</param>
    public BookmarkItem(UiComponent parent, MarkerData data, MarkOpener opener, Action<bool> ticked) : base(parent, "BookmarkItem")
    {
        (Data, btnSelect) = (data, Part<UiButton>("Select"));
        Part<UiText>("title").Text = BrowserText.Short(MarkerItem.LongestTitle, data.title);
        Part<UiText>("Time").Text = data.note.ReplaceLineEndings(" ");
        // A phone's whole screen, of which the card would show the middle.
        if (data is KeptBookmark) Part<UiImage>("RawImage").Fit = Osmer.Ui.PictureFit.Inside;
        ShowPicture(data.iconUrl);
        btnSelect.OnClick.Add(() => ticked(btnSelect.Selected));
        Part<UiButton>("Edit").OnClick.Add(() => opener.Open(data, isEditing: true));
        Part<UiButton>("Open").OnClick.Add(() =>
        {
            if (btnSelect.Visible) btnSelect.Click();
            else opener.Open(data, isEditing: true);
        });
        ChangeBtn(false, false);
    }

    public MarkerData Data { get; }

    public void ChangeBtn(bool isOpenDelete, bool isTicked)
    {
        (btnSelect.Visible, btnSelect.Selected) = (isOpenDelete, isTicked);
        Part<UiButton>("Edit").Visible = !isOpenDelete && UIManager.IsHorizontal;
    }
}
