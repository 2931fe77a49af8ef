/*
 * Stores the state of the acupuncture view in front as JSON and brings it back. Take fills a Kept
 * record from the view, its line manager and the bottom bar; Show reads that record and mostly
 * touches only what differs from the present state. Show depends on its order: lines come before
 * the pick, the sphere and the release after it, and the open section last. Without such a view,
 * Take returns null and Show does nothing.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Lets a lesson keep what is picked among meridians and points, the anatomy below the skin, measures and landmarks, and an open section.</summary>
internal sealed class MeridianInLesson : ILessonProp
{
    public string Name => "meridians";

    /// <summary>
    /// Covers only the anatomy, the two aids and the open section; a new pick or another set of
    /// lines leaves the number unchanged. It is 0 without a view.
    /// </summary>
    public int State => View is { } view ? HashCode.Combine(view.IsAnatomyShown, AidsOf(view), Bar?.OpenSection) : 0;

    public bool IsOnItsWay => Bar?.PouMianContent is { active: true, IsLoading: true };

    public Rect? Ground => Bar?.PouMianContent is { active: true } section ? section.OnScreen : null;

    private static ACUModelView? View => FrontView.Current?.Anatomy as ACUModelView;

    /// <summary>Of a scene, or of the meridians beside the trapped nerves, which keep their choice themselves.</summary>
    private static KWTMBottomBar? Bar => View is { } view ? view.Functions.OfType<AcuBottomMenuFunction>().FirstOrDefault()?.bottomPanel
        : OlderViews.Current.IsCovered ? null : ListeningBar.Current.Instance;

    /// <summary>
    /// The positional pattern fails on null, so no open section gives a null Detail. Sphere is the
    /// index of the picked point's Centre among its parent's spheres: 0 without a picked point, -1
    /// if the centre isn't in that list.
    /// </summary>
    public JToken? Take(LessonFiles files) => View is not { } view ? null : JObject.FromObject(new Kept(
        view.LastSelection.SelectType, view.LastSelection.ObjectData as string, view.IsAnatomyShown, Bar?.OpenSection?.Number,
        Bar?.OpenSection?.Structure, Bar?.OpenSection is var (_, _, scale, x, y) ? (scale, x, y) : null, AidsOf(view),
        view.LineManager.NeiBuXunxingDisplaying, view.LineManager.YinCangZheDangDisplaying, ShownLines(view), IsFree(view),
        PickedPoint(view) is { } point ? point.parentCtrl.qiu.IndexOf(point.Centre) : 0));

    public void Show(JToken? kept, string folder)
    {
        if (View is not { } view || Json.Read<Kept>(Json.TextOf(kept)) is not { } read) return;
        // Another section, or one the lesson doesn't want, is closed before anything else changes.
        // The same section stays open and only gets its structure and detail at the end.
        if (read.Section is null || read.Section != Bar?.OpenSection?.Number) Bar?.OpenSection = null;
        // Null means that the record holds no lines, and leaves the view's own as they are; an
        // empty array hides them all.
        if (read.Lines is { } lines) ShowLines(view, lines);
        var pick = new OsmerSelectInformation(read.Pick, read.Picked);
        // Sent only for a named pick that differs from the present one, so showing the same state
        // twice doesn't pick again.
        if (read.Picked is { Length: > 0 } && pick != view.LastSelection) view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, SceneMessageCMD.AcuPick, pick);
        // Looks at the selection as it stands after the pick above. An index outside the list,
        // such as -1, yields null and leaves the centre alone.
        if (PickedPoint(view) is { } point && point.parentCtrl.qiu.ElementAtOrDefault(read.Sphere) is { } sphere && sphere != point.Centre)
        {
            point.Centre = sphere;
            point.HighLight(AcuLineOutlineState.None);
        }

        // A view with one row starts with its line selected by initDisplay, so it isn't free even
        // while LastSelection is Nothing. Sending Nothing lets that line go when the lesson had it
        // free.
        if (read.IsFree && !IsFree(view)) view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, SceneMessageCMD.AcuPick, OsmerSelectInformation.Nothing);
        if (read.IsAnatomy != view.IsAnatomyShown)
            view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, SceneMessageCMD.SetAcu3DRightMenuState, AnatomyMenuState.Write(read.IsAnatomy));
        ShowSurroundings(view, read);
        // The pair is compared as a whole: if either aid differs, both are set, and the menu is
        // refreshed once.
        if (read.Aids != AidsOf(view))
        {
            view.ShowGDFCF(read.Aids.Measures);
            view.ShowGDBJ(read.Aids.Landmarks);
            view.UpdateACULeftMenu();
        }
        if (read.Section is not { } section) return;
        // A section kept without detail opens at scale 1 with no offset.
        var (scale, x, y) = read.Detail ?? (1, 0, 0);
        Bar?.OpenSection = new(section, read.Structure, scale, x, y);
    }

    public void StandAlone(bool isAlone) => Bar?.PouMianContent.StandAlone(isAlone);

    private static ACUPointInfo? PickedPoint(ACUModelView view) => view.LastSelection.ObjectData is string name ? view.LineManager.GetACUPointInfo(name) : null;

    private static (bool Measures, bool Landmarks) AidsOf(ACUModelView view) => (view.GDManager is { IsShow: true }, view.BJDManager is { IsShow: true });

    /// <summary>The only line of a view is the selected one until somebody lets it go.</summary>
    private static bool IsFree(ACUModelView view) =>
        view.LastSelection == OsmerSelectInformation.Nothing && !view.JlBuweiList.Exists(row => view.LineManager.StatusOf(row.JlId - 1) == ACUStatus.Selelct);

    /// <summary>All that are on the skin, whichever of them is the selected one.</summary>
    private static int[] ShownLines(ACUModelView view) =>
        [.. view.JlBuweiList.Select(row => row.JlId - 1).Where(line => view.LineManager.StatusOf(line) is ACUStatus.Show or ACUStatus.Selelct)];

    private static void ShowLines(ACUModelView view, int[] lines)
    {
        // A snapshot taken before any change, so both loops compare with the same state. With 2
        // and 5 shown and 5 and 7 wanted, 7 is shown, 2 is hidden and 5 isn't touched, which lets
        // a selected line stay selected.
        var shown = ShownLines(view);
        foreach (var line in lines.Except(shown)) view.LineManager.SetLine(line, ACUStatus.Show);
        foreach (var line in shown.Except(lines)) view.LineManager.SetLine(line, ACUStatus.Hide);
        view.UpdateACURightMenu();
    }

    /// <summary>The next pick ends only what the view knows to be on; the states of the parts don't tell it.</summary>
    private static void ShowSurroundings(ACUModelView view, Kept kept)
    {
        var lines = view.LineManager;
        if (kept.IsCourse != lines.NeiBuXunxingDisplaying)
        {
            view.ShowNeiBuXunXing(kept.IsCourse);
            // The menu is told what the line manager reports after the call, not what was asked
            // for.
            view.Tell(FunctionID.AcuBottomMenu, SceneMessageCMD.SetNeiBuXunXing, lines.NeiBuXunxingDisplaying);
        }
        if (kept.IsUncovered == lines.YinCangZheDangDisplaying) return;
        view.ShowYinCangZheDang(kept.IsUncovered);
        view.UpdateACULeftMenu();
    }

    /// <summary>
    /// The parameter names become the JSON keys, so renaming one loses that value in lessons
    /// already stored.
    /// </summary>
    private sealed record Kept(
        OsmerSelectType Pick, string? Picked, bool IsAnatomy, string? Section, string? Structure, (float Scale, float X, float Y)? Detail,
        (bool Measures, bool Landmarks) Aids, bool IsCourse = false, bool IsUncovered = false, int[]? Lines = null, bool IsFree = false, int Sphere = 0);
}
