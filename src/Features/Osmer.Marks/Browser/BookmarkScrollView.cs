using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The tab of the bookmarks, in which several can be ticked and deleted at once.</summary>
internal sealed class BookmarkScrollView : MarkScrollView
{
    private readonly List<BookmarkItem> rows = [];
    private readonly UiButton deleteBtn;
    private readonly UiButton btnConfir;

    public BookmarkScrollView(UiComponent screen, MarkOpener opener) : base(screen, opener, MarkKinds.Bookmark, BrowserText.BookmarkTip, PrefsManager.CloseTipII)
    {
        (deleteBtn, btnConfir) = (Part<UiButton>("deleteBtn"), Part<UiButton>("Confir"));
        (deleteBtn.Visible, deleteBtn.Enabled) = (true, false);
        deleteBtn.OnClick.Add(() => SetDeleting(deleteBtn.Selected));
        Part<UiButton>("Cancel").OnClick.Add(() => SetDeleting(false));
        btnConfir.OnClick.Add(() => Tick.StartTasklingInvoke(DeleteTicked()));
    }

    protected override void ShowRows()
    {
        rows.Clear();
        base.ShowRows();
        SetDeleting(false);
        deleteBtn.Enabled = rows.Count > 0;
    }

    protected override void AddRow(MarkerData entry) => rows.Add(new BookmarkItem(Content, entry, Opener, isTicked =>
    {
        if (isTicked) Marks.needDelete.Add(entry);
        else Marks.needDelete.Remove(entry);
        btnConfir.Enabled = Marks.needDelete.Count > 0;
    }));

    private void SetDeleting(bool isOn)
    {
        Marks.needDelete.Clear();
        (deleteBtn.Selected, Part<UiComponent>("BtnGroup").Visible, btnConfir.Enabled) = (isOn, isOn, false);
        foreach (var row in rows) row.ChangeBtn(isOn);
    }

    private IEnumerator<Step?> DeleteTicked()
    {
        var deleting = Marks.DeleteTicked();
        SetDeleting(false);
        yield return Step.Of(deleting);
        if (deleting.Result && !Node.IsDisposed) ShowRows();
    }
}
