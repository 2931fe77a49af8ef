/*
 * Fills the card component of a question page. The constructor binds the clicks once; Show is then
 * called with each drawing of the page and sets the buttons and both counts from the current
 * answers. The results are worked out from the questions on every call, so the card keeps no state
 * of its own about them.
 */
using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>The overview of a paper: a button for each question, coloured by its result.</summary>
internal sealed class AnswerCard
{
    private readonly UiComponent card;
    private readonly UiList buttons;

    /// <summary>
    /// A null close means that the card stays open: the cross is hidden and Escape gets no action.
    /// </summary>
    public AnswerCard(UiComponent card, Action<int> goTo, Action? close, Action redo)
    {
        this.card = card;
        buttons = card.Require<UiList>("QList");
        buttons.OnClickItem.Set(click => goTo(click.Index));
        var cross = card.Require<UiButton>("close");
        cross.OnClick.Set(() => close?.Invoke());
        (cross.Visible, card.Escape) = (close is not null, close);
        card.Require<UiButton>("redo").OnClick.Set(redo);
    }

    /// <summary>
    /// The order is that of the pages of the controller "ResultShow", from Open as 0 to Chosen as
    /// 3, because the value is cast to its index.
    /// </summary>
    private enum Result { Open, Right, Wrong, Chosen }

    public void Show(IReadOnlyList<QuestionUserList> questions, PaperWords words, int current)
    {
        // Worked out once, so that buttons and counts agree. An answer that is chosen but not
        // checked is Chosen, and enters neither count.
        List<Result> results = [.. questions.Select(ResultOf)];
        // Replaced before the count is set, so that a change of the count can't fill buttons from
        // the questions of an earlier call.
        buttons.ItemRenderer = (index, item) =>
        {
            var button = (UiButton)item;
            (button.Name, button.Title, button.Tip) = ($"Question{index + 1}", $"{index + 1}", words.Of(questions[index]).title ?? "");
            button.RequireController("ResultShow").SelectedIndex = (int)results[index];
            button.Require<UiObject>("current").Visible = index == current;
        };
        buttons.ItemCount = questions.Count;
        buttons.ScrollToItem(current);
        card.Require<UiText>("rightCount").Text = ExamText.RightCount.With(results.Count(result => result == Result.Right));
        card.Require<UiText>("wrongCount").Text = ExamText.WrongCount.With(results.Count(result => result == Result.Wrong));
    }

    /// <summary>The card may stand beside the question, so it tells nothing before the check.</summary>
    private static Result ResultOf(QuestionUserList question) => question.userSelectInfo switch
    {
        { isShowAs: true, isError: var isWrong } => isWrong ? Result.Wrong : Result.Right,
        { userSelectTextArray: [_, ..] } => Result.Chosen,
        _ => Result.Open,
    };
}
