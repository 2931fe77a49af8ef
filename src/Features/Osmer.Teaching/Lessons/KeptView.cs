using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>All that the view in front shows, to bring it back when it has been opened again for another layout.</summary>
public sealed class KeptView
{
    private const string Folder = "PPTTempData/Turned/";

    private readonly LessonPieces pieces;
    private allMarkCompress state = ShotManager.instance.SaveShot();
    private readonly ShotItem shot = new();
    private readonly string? noun = ViewSwitch.Current.NounToOpenAgain;
    private readonly bool isUntouched = FrontView.Current?.Body is { } body && Fit?.IsUntouched(body) == true;
    private readonly ViewMemory memory = new();
    private readonly MarkerEntity? mark = LoadMarker.Instance.currentShowMarker;

    /// <param name="seen">What was seen before the window turned; without it, what is seen now.</param>
    public KeptView(SeenRoom? seen)
    {
        state.Seen = seen ?? state.Seen;
        pieces = new LessonPieces(new LessonFiles(PublicTools.GetRootPath() + Folder));
        pieces.TakeInto(shot, state, noun ?? "");
    }

    /// <summary>An exercise for the pelvic floor shows its parts as it needs them.</summary>
    private bool IsInFront => FrontView.Current?.Row is { } row && row.nounNo == state.noneName;

    private static RoomFit? Fit => RoomFit.Of(ViewerContext.Current.World);

    /// <summary>Over when the view stands as it was, or another one has taken its place.</summary>
    public IEnumerator<Step?> OpenAgain()
    {
        if (noun is null) yield break;
        if (mark is null) ViewSwitch.Current.OpenAnew(noun);
        else LoadMarker.Instance.IntoMarkerNotLabelModeScene(mark);
        yield return Step.Until(() => !ViewSwitch.Current.OwesTitle);
        if (ViewerContext.Current.Neighbours.Loader.isBusy() && IsInFront)
        {
            // At once, or all that was hidden would be seen until the last part has come. Cuts and selection need the parts themselves.
            Restore(() => ShotManager.instance.RevertShot(state));
            yield return ShotManager.instance.WhenLoaded(state);
            if (IsInFront) (state = ShotManager.instance.GoOnWith(state)).Seen = Fit?.Chosen;
        }
        yield return Step.Until(() => !UIManager.IsLoadingModule);
        if (ViewSwitch.Current.NounToOpenAgain != noun) yield break;
        if (IsInFront) Restore(() => pieces.Restore(shot, state));
        if (!isUntouched && FrontView.OwnScene is null && LessonPieces.AreOnTheirWay)
        {
            // What is coming turns the body to itself.
            yield return Step.Until(() => !LessonPieces.AreOnTheirWay);
            if (IsInFront) ShotManager.instance.RevertShot(state);
        }

        // The steps for undo first, for a module may go on into a sub view, which sets them aside again.
        memory.GoOn();
        var wasInFront = IsInFront;
        LessonPieces.Choose(shot, movesBody: isUntouched);
        if (FrontView.OwnScene is not null || wasInFront || state.selection is not { Count: > 0 } selection) yield break;
        // The sub view in which they were selected comes only now.
        yield return Step.Until(() => !LessonPieces.AreOnTheirWay);
        if (IsInFront) ModelControll.instance?.SelectModels([.. selection]);
    }

    private void Restore(Action restore)
    {
        if (!isUntouched || Fit is not { } fit)
        {
            restore();
            return;
        }

        (state.touch_Params, state.Seen) = (ShotManager.instance.GetModelPosition(), null);
        fit.KeepFitWhile(FrontView.Current!.Body, restore);
    }
}
