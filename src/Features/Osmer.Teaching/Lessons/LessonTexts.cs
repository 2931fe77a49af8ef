/*
 * Pairs the messages of recorder and player with the numbers by which Tell.Text finds their
 * wording, and shows one as a toast in the current viewer.
 */
namespace Osmer.Teaching;

/// <summary>What recorder and player tell the user.</summary>
internal static class LessonTexts
{
    public const int Recording = 4800;
    public const int Paused = 4801;
    public const int Resumed = 4802;
    public const int NoSound = 4803;
    public const int Saved = 4804;
    public const int NotSaved = 4812;
    public const int Unreadable = 4806;
    public const int PreviewTitle = 4807;
    public const int PreviewQuestion = 4808;
    public const int NoRoom = 4813;
    public const int FilesMissing = 4814;
    public const int PartMissing = 4815;
    public const int Playing = 4816;
    public const int ViewMissing = 4817;

    private const float Seconds = 0.8f;

    /// <summary>For what one doesn't expect, and has to read.</summary>
    public const float LongSeconds = 2;

    /// <summary>
    /// The detail follows the looked-up text with nothing between them, so a caller brings its own
    /// space or punctuation. Without a time the toast gets 0.8 seconds.
    /// </summary>
    public static void Toast(int text, ToastKind kind = ToastKind.Note, string detail = "", float seconds = Seconds) =>
        ViewerContext.Current.Neighbours.Ui.CreatToast(Tell.Text(text) + detail, seconds, kind);
}
