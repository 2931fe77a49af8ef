using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The panel of a question, with a row for the question and one for each answer. It grows with its page, and its texts shrink until they fit.</summary>
internal sealed class QuestionCard : IDisposable
{
    /// <summary>Units that a row and the card's width have at least.</summary>
    private const float RowUnits = 150, WidthUnits = 800;
    private const float QuestionSize = 52, AnswerSize = QuestionSize - 10, SmallestSize = 16, SizeStep = 2;

    private readonly UiComponent basePanel;
    private readonly List<AnswerOption> answers = [];
    private (Rect Place, float Scale) fitted;

    public QuestionCard(PageStage stage, string question, IEnumerable<(Func<string> Text, bool IsRight)> choices, Action<AnswerOption> selectAnswer, Action confirm)
    {
        basePanel = PageStage.Create<UiComponent>(stage.VqaTopCanvas, "Vqa");
        QuestionText.Text = question;
        foreach (var (text, isRight) in choices)
        {
            var option = new AnswerOption(basePanel.Require<UiComponent>("Answers"), (char)('A' + answers.Count), text, isRight);
            option.Button.OnClick.Add(() => selectAnswer(option));
            answers.Add(option);
        }

        basePanel.Require<UiComponent>("Answers").Grow = answers.Count;
        EnsurePanel.Visible = !isSingleAnswer;
        EnsurePanel.Require<UiButton>("Ensure").OnClick.Add(confirm);
    }

    public int Rows => answers.Count + 1;

    public bool isSingleAnswer => answers.Count(answer => answer.IsRight) <= 1;

    private UiText QuestionText => basePanel.Require<UiText>("questionText");

    private UiComponent EnsurePanel => basePanel.Require<UiComponent>("ensurePanel");

    /// <summary>Whether just the right answers are picked.</summary>
    public bool compareList() => answers.TrueForAll(answer => answer.IsPicked == answer.IsRight);

    public void ShowJudgement(bool isRight)
    {
        answers.ForEach(answer => answer.ShowJudgement());
        EnsurePanel.RequireController("Verdict").SelectedPage = isRight ? "right" : "wrong";
    }

    /// <param name="place">Pixels from the screen's bottom left.</param>
    public void Place(Rect place)
    {
        basePanel.Visible = place is { Width: > 0, Height: > 0 };
        if (fitted == (place, UIManager.Ui.Scale) || !basePanel.Visible) return;
        fitted = (place, UIManager.Ui.Scale);
        PageStage.Place(basePanel, place, Math.Min(place.Height / Rows / RowUnits, place.Width / WidthUnits));
        UIManager.Ui.Update();
        Fit(QuestionText, QuestionSize);
        foreach (var answer in answers) Fit(answer.AnswerText, AnswerSize);
    }

    public void Dispose() => basePanel.Dispose();

    private static void Fit(UiText text, float largest)
    {
        text.FontSize = largest;
        while (text.FontSize > SmallestSize && text.TextHeight > text.Parent!.Height) text.FontSize -= SizeStep;
    }
}
