using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Leaving;

/// <summary>Knows whether the view in front holds something that a person has made and would lose with it: labels, boards, pictures, strokes. His ways out ask first, in this one place.</summary>
public sealed class UnsavedWork
{
    private const int TitleText = 12;
    private const int QuestionText = 54;

    private readonly List<Func<bool>> kinds = [() => Pens.PenInk.HasStrokes, () => Marks.MarkSaveDialog.Instance.HasNewText];
    private Question? question;
    private Routine? watch;

    public static UnsavedWork Current => ViewerContext.Current.Shared<UnsavedWork>();

    public bool Exists => FrontView.Current is not null && kinds.Exists(isThere => isThere());

    /// <summary>Adds a kind of work; the function tells whether the view in front has any.</summary>
    public void Add(Func<bool> isThere) => kinds.Add(isThere);

    /// <summary>Leaves at once when nothing would be lost, else after a yes. Whoever commands the viewer from outside doesn't ask.</summary>
    public void AskBefore(Action leave)
    {
        Withdraw();
        if (!Exists)
        {
            leave();
            return;
        }

        question = new Question(Tell.Text(TitleText), Tell.Text(QuestionText), Tell.Text(Answers.Leave), Tell.Text(Answers.Stay), leave, null);
        question.Ask(FrontView.IsHorizontal);
        watch = Tick.StartTasklingInvoke(EndWithView(question, SceneManagement.instance.getCurrentScene()));
    }

    /// <summary>Over the next view it would ask about work that is gone.</summary>
    private IEnumerator<Step?> EndWithView(Question asked, BaseOsmerScene? scene)
    {
        yield return Step.Until(() => !asked.IsOpen || scene is { IsLeaving: true } || SceneManagement.instance.getCurrentScene() != scene);
        asked.Withdraw();
    }

    private void Withdraw()
    {
        watch?.Stop();
        question?.Withdraw();
        question = null;
    }
}
