/*
 * Lists the bookmarks as cards and adds a delete mode to the base tab. The mode and the ticked
 * entries are kept in Marks, not in the cards, so ShowRows can rebuild the cards and SetDeleting
 * then puts both back on them. A tick changes Marks.needDelete, and the confirm button is enabled
 * only while that holds something.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The tab of the bookmarks, in which several can be ticked and deleted at once.</summary>
internal sealed class BookmarkScrollView : MarkScrollView
{
    private readonly UiButton deleteBtn;
    private readonly UiButton btnConfir;

    public BookmarkScrollView(UiComponent screen, MarkOpener opener) : base(screen, opener, MarkKinds.Bookmark, BrowserText.BookmarkTip, PrefsManager.CloseTipII)
    {
        (deleteBtn, btnConfir) = (Part<UiButton>("deleteBtn"), Part<UiButton>("Confir"));
        (deleteBtn.Visible, deleteBtn.Enabled) = (true, false);
        deleteBtn.OnClick.Add(() =>
        {
            if (deleteBtn.Selected) SetDeleting(true);
            else Cancel();
        });
        Part<UiButton>("Cancel").OnClick.Add(Cancel);
        btnConfir.OnClick.Add(() => Tick.StartTasklingInvoke(DeleteTicked()));
    }

    public override void ShowRows()
    {
        base.ShowRows();
        Marks.KeepTicks(Entries);
        deleteBtn.Enabled = Entries.Count > 0;
        // Reads the Enabled state set just above: with no entries left, delete mode ends even if
        // it was on.
        SetDeleting(Marks.IsDeleting && deleteBtn.Enabled);
    }

    protected override BrowserRow AddRow(MarkerData entry) => new BookmarkItem(Content, entry, Opener, isTicked =>
    {
        if (isTicked) Marks.needDelete.Add(entry);
        else Marks.needDelete.Remove(entry);
        btnConfir.Enabled = Marks.needDelete.Count > 0;
    });

    private void Cancel()
    {
        Marks.Ticked = null;
        SetDeleting(false);
    }

    private void SetDeleting(bool isOn)
    {
        Marks.IsDeleting = isOn;
        (deleteBtn.Selected, Part<UiComponent>("BtnGroup").Visible, btnConfir.Enabled) = (isOn, isOn, Marks.needDelete.Count > 0);
        foreach (var row in Rows.OfType<BookmarkItem>()) row.ChangeBtn(isOn, Marks.needDelete.Contains(row.Data));
    }

    private IEnumerator<Step?> DeleteTicked()
    {
        var deleting = Marks.DeleteTicked();
        SetDeleting(false);
        yield return Step.Of(deleting);
        // The tab may have been disposed of during the wait, and its rows can't be rebuilt then; a
        // failed deletion leaves them as they are.
        if (deleting.Result && !Node.IsDisposed) ShowRows();
    }
}
