using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>All that the view in front shows, to bring it back when it has been opened again for another layout.</summary>
public sealed class KeptView
{
    private const string Folder = "PPTTempData/Turned/";

    private readonly LessonPieces pieces;
    private readonly allMarkCompress state = ShotManager.instance.SaveShot();
    private readonly ShotItem shot = new();
    private readonly string? noun = ViewSwitch.Current.NounToOpenAgain;
    private readonly bool isUntouched = FrontView.Current?.Body is { } body && Fit?.IsUntouched(body) == true;
    private readonly ViewMemory memory = new();
    private readonly MarkerEntity? mark = LoadMarker.Instance.currentShowMarker;

    /// <param name="seen">What was seen before the window turned; without it, what is seen now.</param>
    public KeptView(SeenRoom? seen)
    {
        state.Seen = seen ?? state.Seen;
        var folder = PublicTools.GetRootPath() + Folder;
        Directory.CreateDirectory(folder + Module.RecordDoc.ShotFolder);
        pieces = new LessonPieces(folder);
        pieces.TakeInto(shot, state, noun ?? "");
    }

    private static RoomFit? Fit => RoomFit.Of(ViewerContext.Current.World);

    /// <summary>Over when the view stands as it was, or another one has taken its place.</summary>
    public IEnumerator<Step?> OpenAgain()
    {
        if (noun is null) yield break;
        if (mark is null) ViewSwitch.Current.OpenAnew(noun);
        else LoadMarker.Instance.IntoMarkerNotLabelModeScene(mark);
        yield return Step.Until(() => !ViewSwitch.Current.OwesTitle);
        yield return ShotManager.instance.WhenLoaded(state);
        yield return Step.Until(() => !UIManager.IsLoadingModule);
        if (ViewSwitch.Current.NounToOpenAgain != noun) yield break;
        // An exercise for the pelvic floor shows its parts as it needs them.
        if (FrontView.Current is { Row: { } row } view && row.nounNo == state.noneName) Restore(view.Body);
        memory.GoOn();
    }

    private void Restore(Transform body)
    {
        if (!isUntouched || Fit is not { } fit)
        {
            pieces.Restore(shot, state);
            return;
        }

        (state.touch_Params, state.Seen) = (ShotManager.instance.GetModelPosition(), null);
        fit.KeepFitWhile(body, () => pieces.Restore(shot, state));
    }
}
