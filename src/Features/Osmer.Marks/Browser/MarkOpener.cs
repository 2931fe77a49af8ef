/*
 * Decides by the type of a row how its mark is opened, and hides the browser once that is under
 * way. Panel and host bookmarks open at once, while other marks need their details first, for
 * which the routine waits.
 */
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>Opens the mark of a row in place of the browser; of quick clicks the last one counts.</summary>
internal sealed class MarkOpener
{
    private Routine? opening;

    /// <summary>What isn't saved in the view below is asked about first.</summary>
    public void Open(MarkerData mark, bool isEditing) => UnsavedWork.Current.AskBefore(() =>
    {
        // Runs only after the question about unsaved work, so a click that is called off leaves an
        // earlier opening running.
        GiveUp();
        opening = Tick.StartTasklingInvoke(FetchAndOpen(mark, isEditing));
    });

    public void GiveUp() => opening?.Stop();

    private static IEnumerator<Step?> FetchAndOpen(MarkerData mark, bool isEditing)
    {
        var browser = RightMainController.Instance;
        if (mark is PanelBookmark { Bookmark: var bookmark })
        {
            if (BookMarkManager.instance.Open(bookmark)) browser.HidePanel();
            yield break;
        }

        if (mark is KeptBookmark { Record: var record })
        {
            if (BookMarkManager.instance.Open(record)) browser.HidePanel();
            else Tell.Trouble(BookMarkManager.UnreadableText);
            yield break;
        }

        var isOffLine = MarkSaveDialogOffLine.isOffLine;
        // Offline the row itself, written as JSON, serves as the details.
        var details = isOffLine ? Task.FromResult<string?>(Json.Write(mark)) : MarkRequests.Details(mark, browser.curBtnType);
        yield return Step.Of(details);
        // Details has already told the user of the trouble, and the browser stays open.
        if (details.Result is not { } text) yield break;
        // Offline a wish to edit falls back to showing.
        Tick.StartTasklingInvoke(isEditing && !isOffLine ? LoadMarker.Instance.MarkerEditMode(text) : LoadMarker.Instance.ShowNewMarker(text));
        browser.HidePanel();
    }
}
