/*
 * Shows one choice question with its options and turns clicks into messages. Choose sends the
 * option to the controller, which records and judges it in the shared question, and Draw then
 * shows the new state. Check marks the answer as shown, after which the options no longer react. A
 * sideways swipe turns the page as the two buttons do.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>The page of choice questions.</summary>
public sealed class ExamOptionUIFunction(BaseOsmerScene scene, FunctionID fid, ExamOptionMode mode, bool defaultEventActive)
    : QuestionPage(scene, fid, mode, defaultEventActive)
{
    /// <summary>How far a finger must go sideways to turn the page.</summary>
    private const float SwipeLength = 160;

    private Vector2 pressedAt;

    /// <summary>
    /// Cast to the page index of the controller "Look", so the order must match its pages.
    /// </summary>
    private enum OptionLook { Plain, Chosen, Right, Wrong, Missed }

    protected override string Component => "Exercises_option";

    protected override UiText QuestionText => Sheet.Require<UiText>("question");

    private UiComponent Sheet => Panel.Require<UiComponent>("ExercisesList");

    /// <summary>
    /// The base comes last because it sends Init, and the paper that comes back is drawn with these
    /// handlers in place.
    /// </summary>
    public override void UiInstanceAfter()
    {
        Sheet.Require<UiList>("optionList").OnClickItem.Set(click => Choose(click.Index));
        Sheet.Require<UiButton>("understood").OnClick.Set(() => SetPage(NothingChosen, false));
        Sheet.OnPress.Set(press => pressedAt = press.Position);
        Sheet.OnRelease.Set(release => Swipe(release.Position - pressedAt));
        base.UiInstanceAfter();
    }

    /// <summary>
    /// Runs when a question is opened, not on each Draw, so a click on an option leaves the scroll
    /// position alone.
    /// </summary>
    protected override void RefreshVirtualList()
    {
        base.RefreshVirtualList();
        Sheet.Scroller!.Position = default;
    }

    protected override void RenderListViewItem(QuestionUserList question, QuestionUserList said)
    {
        Sheet.Require<UiText>("isSingleText").Text = (question.IsSingleChoice ? ExamText.SingleChoice : ExamText.MultipleChoice).With();
        Sheet.Require<UiText>("correctLabel").Text = question.correct ?? "";
        Sheet.Require<UiText>("userLabel").Text = string.Join(',', question.userSelectInfo?.Letters ?? []);
        // The options of the question itself decide order, letters and what is recorded; those in
        // the present language lend only their words.
        List<string> options = [.. question.Options], words = [.. said.Options];
        var list = Sheet.Require<UiList>("optionList");
        list.ItemRenderer = (index, item) =>
        {
            // An option is a letter, one separating character and its text: "A.Heart" gives the
            // letter A and the title "Heart". The translation is found by the letter, not by its
            // place; where none has it, the question's own text is shown.
            var (row, option) = ((UiButton)item, options[index]);
            (row.Name, row.Title) = ("Option" + option[0], words.Find(text => text[0] == option[0])?[2..] ?? option[2..]);
            row.Require<UiText>("letter").Text = option[..1];
            row.RequireController("Look").SelectedIndex = (int)LookOf(question, option);
        };
        list.ItemCount = options.Count;
    }

    protected override void Check()
    {
        // With no option chosen the hint opens and the question stays unchecked.
        if (Question?.userSelectInfo is not { userSelectTextArray: [_, ..] } answer)
        {
            SetPage(NothingChosen, true);
            return;
        }
        answer.isShowAs = true;
        // In the exercises the controller enters the result and saves; in the book of mistakes
        // NoteChecked does the saving instead.
        if (curExamOptionMode == ExamOptionMode.Normal) TellController(SceneMessageCMD.CheckCorrentAnswer);
        NoteChecked();
        Draw();
    }

    private static bool IsChosen(QuestionUserList question, string option) => question.userSelectInfo?.userSelectTextArray?.Contains(option) == true;

    /// <summary>
    /// Before the check only Chosen and Plain occur. After it, with the solution "AC" and A and B
    /// chosen, A is Right, B Wrong, C Missed and D Plain.
    /// </summary>
    private static OptionLook LookOf(QuestionUserList question, string option) =>
        (question.IsChecked, IsChosen(question, option), question.correct?.Contains(option[0]) == true) switch
        {
            (false, true, _) => OptionLook.Chosen,
            (true, true, true) => OptionLook.Right,
            (true, true, false) => OptionLook.Wrong,
            (true, false, true) => OptionLook.Missed,
            _ => OptionLook.Plain,
        };

    private void Choose(int index)
    {
        // Beside its solution an answer is fixed, or every mistake could be taken back.
        if (Question is not { IsChecked: false } question || question.Options.ElementAtOrDefault(index) is not { } option) return;
        SetPage(NothingChosen, false);
        // A second click takes back an option of a multiple choice, but leaves that of a single
        // choice chosen.
        TellController(SceneMessageCMD.SaveUserSelect, new OptionChoice(option, question.IsSingleChoice || !IsChosen(question, option)));
        Draw();
    }

    private void Swipe(Vector2 way)
    {
        // The way must be longer than 160 and than twice its height: 200 across and 90 down turns
        // the page, 200 and 110 doesn't. As page counts from 1 and the index from 0, on page 3 a
        // swipe to the left asks for index 3, the fourth question, and one to the right for index
        // 1. ChangeToView ignores an index beyond either end.
        if (MathF.Abs(way.X) > MathF.Max(SwipeLength, 2 * MathF.Abs(way.Y))) ChangeToView(way.X < 0 ? page : page - 2);
    }
}
