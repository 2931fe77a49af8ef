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
    private readonly MarkerEntity? mark = LoadMarker.Instance.currentShowMarker;

    public KeptView()
    {
        var folder = PublicTools.GetRootPath() + Folder;
        Directory.CreateDirectory(folder + Module.RecordDoc.ShotFolder);
        pieces = new LessonPieces(folder);
        pieces.TakeInto(shot, state, noun ?? "");
    }

    /// <summary>Over when the view stands as it was, or another one has taken its place.</summary>
    public IEnumerator<Step?> OpenAgain()
    {
        if (noun is null) yield break;
        if (mark is null) ViewSwitch.Current.OpenAnew(noun);
        else LoadMarker.Instance.IntoMarkerNotLabelModeScene(mark);
        yield return Step.Until(() => !ViewSwitch.Current.OwesTitle);
        yield return ShotManager.instance.WhenLoaded(state);
        // An exercise for the pelvic floor shows its parts as it needs them.
        if (ViewSwitch.Current.NounToOpenAgain == noun && FrontView.Current?.Row is not null) pieces.Restore(shot, state);
    }
}
