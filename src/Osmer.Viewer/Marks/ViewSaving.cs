using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Marks;

/// <summary>What a save button does: on a phone the host gets a bookmark, else the user makes a mark.</summary>
public static class ViewSaving
{
    private const int ReplacesText = 39;
    private const int NewText = 62;
    private const int HeadingText = 64;

    public static void SaveBookmarkOnV(AnatomyModelView view) => HostBookmark.AskBefore(() => HostBookmark.Send(view.SaveShot()));

    /// <param name="view">None in a view without a scene.</param>
    /// <param name="shown">The mark that saving replaces, unless it gets another title.</param>
    public static void SaveAllBack(AnatomyModelView? view, MarkerEntity? shown) =>
        SaveAllBack(view, shown, new MarkWording(HeadingText, NewText, ReplacesText));

    /// <summary>The same with a feature's own words.</summary>
    public static void SaveAllBack(AnatomyModelView? view, MarkerEntity? shown, MarkWording wording) =>
        MarkSaveDialog.Instance.ShowMarkSaveDialog(wording, TellHostSaved, null, shown ?? new MarkerEntity { mkNo = "" }, view);

    private static void TellHostSaved() => VexaMessageManager.Instance?.SendMessageToRN("SaveBookMark", null, "SaveBookMark");
}
