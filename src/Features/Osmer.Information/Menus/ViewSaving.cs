using Osmer.Viewer.Marks;

namespace Osmer.Information;

/// <summary>What the tool menu's save button does: on a phone the host gets a bookmark, else the user makes a mark.</summary>
internal static class ViewSaving
{
    private const int ReplacesText = 39;
    private const int NoteText = 46;
    private const int CategoryText = 47;
    private const int SaveText = 48;
    private const int TitleText = 49;
    private const int NewText = 62;
    private const int HeadingText = 64;

    public static IEnumerator<Step?> SaveBookmarkOnV(AnatomyModelView view) => HostBookmark.Send(view.SaveShot());

    public static void SaveAllBack(AnatomyModelView view) => MarkSaveDialog.Instance.ShowMarkSaveDialog(
        Tell.Text(HeadingText), Tell.Text(TitleText), Tell.Text(NoteText), Tell.Text(CategoryText), Tell.Text(view.currentShowMarker is null ? NewText : ReplacesText),
        Tell.Text(SaveText), SendSaveAllBack, null, view.currentShowMarker ?? new MarkerEntity { mkNo = "" }, view);

    private static void SendSaveAllBack() => VexaMessageManager.Instance?.SendMessageToRN("SaveBookMark", null, "SaveBookMark");
}
