using Osmer.Viewer.Marks;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Leaving;

/// <summary>
/// Knows whether scenes hold something that a person has made and would lose with them: labels, boards, pictures, strokes, cuts.
/// His ways out ask first, in this one place.
/// </summary>
public sealed class UnsavedWork
{
    private const int TitleText = 12;

    private readonly List<WorkKind> kinds = [new(scene => scene == Scenes.getCurrentScene() && PenInk.HasOwnStrokes) { EndsAtStepBack = true }, new(MarkSaveDialog.Instance.HasNewText)];
    private Question? question;
    private Routine? watch;

    public static UnsavedWork Current => ViewerContext.Current.Shared<UnsavedWork>();

    /// <summary>Something in the view in front keeps it in its layout.</summary>
    public bool HoldsLayout => InFront.Any(scene => kinds.Exists(kind => kind.HoldsLayout(scene)));

    /// <summary>Somebody is being asked whether to leave.</summary>
    public bool IsAsking => question is { IsOpen: true };

    public bool ExistsAnywhere => Find(Scenes.SystemSceneQueue) is not null;

    /// <summary>The number of the question that leaving the view in front calls for; none when nothing would be lost.</summary>
    public int? QuestionText => Find(InFront)?.QuestionText;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>The number of the question before something ends a recording.</summary>
    private static int? RecordingText => ViewerContext.Current.Neighbours.Recorder.Active ? WayOut.RecordingText : null;

    private static IEnumerable<BaseOsmerScene> InFront => Scenes.getCurrentScene() is { } scene ? [scene] : [];

    public void Add(WorkKind kind) => kinds.Add(kind);

    /// <summary>To be called when a mark of the scene's view has been saved.</summary>
    /// <param name="isBookmark">Only a host's bookmark, which holds less.</param>
    public void NoteSaved(BaseOsmerScene scene, bool isBookmark = false) => kinds.FindAll(kind => !isBookmark || kind.IsInBookmarks).ForEach(kind => kind.Saved?.Invoke(scene));

    /// <summary>Leaves the view in front, at once when nothing would be lost, else after a yes. Whoever commands the viewer from outside doesn't ask.</summary>
    /// <returns>The question, if there was one to ask.</returns>
    public Question? AskBefore(Action leave) => AskBefore(leave, InFront);

    /// <summary>The same for a way that leads out of all scenes.</summary>
    public Question? AskBeforeAll(Action leave) => AskBefore(leave, Scenes.SystemSceneQueue);

    /// <summary>The same for a way that ends these scenes.</summary>
    public Question? AskBefore(Action leave, IEnumerable<BaseOsmerScene> scenes) => AskBefore(leave, () => Find(scenes)?.QuestionText);

    /// <summary>The same for what takes strokes from the screen and leaves all else: a step back in a view without a scene, and tools that can't be used beside them.</summary>
    public Question? AskBeforeWiping(Action go) =>
        AskBefore(go, () => kinds.Find(kind => kind.EndsAtStepBack && InFront.Any(kind.IsUnsaved))?.QuestionText);

    /// <summary>The same for the way home, which also ends a recording.</summary>
    public Question? AskBeforeHome(Action leave) =>
        AskBefore(leave, () => Find(Scenes.SystemSceneQueue)?.QuestionText ?? RecordingText);

    /// <summary>The same for what ends a recording but leaves all views as they are.</summary>
    public Question? AskBeforeEndOfRecording(Action go) => AskBefore(go, () => RecordingText);

    private Question? AskBefore(Action leave, Func<int?> findText)
    {
        Withdraw();
        if (findText() is not { } consequence)
        {
            leave();
            return null;
        }

        question = new Question(Tell.Text(TitleText), Tell.Text(consequence), Tell.Text(Answers.Leave), Tell.Text(Answers.Stay), leave, null);
        question.Ask(FrontView.IsHorizontal);
        watch = Tick.StartTasklingInvoke(EndWithReason(question, Scenes.getCurrentScene(), () => findText() == consequence));
        return question;
    }

    private WorkKind? Find(IEnumerable<BaseOsmerScene> scenes) =>
        scenes.Where(scene => !scene.IsLeaving).Select(scene => kinds.Find(kind => kind.IsUnsaved(scene))).FirstOrDefault(kind => kind is not null);

    /// <summary>Over the next view it would ask about work that is gone, and a moving picture can be finished meanwhile.</summary>
    private static IEnumerator<Step?> EndWithReason(Question asked, BaseOsmerScene? scene, Func<bool> isNeeded)
    {
        yield return Step.Until(() => !asked.IsOpen || scene is { IsLeaving: true } || Scenes.getCurrentScene() != scene || !isNeeded());
        asked.Withdraw();
    }

    private void Withdraw()
    {
        watch?.Stop();
        question?.Withdraw();
        question = null;
    }
}
