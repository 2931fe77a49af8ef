/*
 * Stands between a question page and the ExamDefined store, driven by messages alone. Init fetches
 * the paper and sends it to the page, which replies with the number of the question it shows;
 * later choices go to that question. The page and this function work on the same paper object, so
 * what is recorded here is what the page draws next. Saving happens on a check, on starting anew
 * and on leaving, not with each click.
 */
using Osmer.Core.Tools;

namespace Osmer.Exams;

/// <summary>Hands the paper in use to a question page, and records and judges what the user chooses there.</summary>
public sealed class ExamOptionControllerFunction(BaseOsmerScene scene, FunctionID fid, bool defaultActive) : BaseNoUISceneFunction(scene, fid, defaultActive)
{
    private PaperList CurrentPaperList = new();

    /// <summary>The question that is shown.</summary>
    private QuestionUserList TempQuestionData = new();

    /// <summary>Its number, from 1.</summary>
    private int page;

    private static ExamDefined Store => ExamDefined.GetInstance();

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd)
        {
            case SceneMessageCMD.Init:
                // Set before the paper is sent, for the page answers with
                // UpdateCurrentQuestionIndex, and Follow looks the question up in this list.
                CurrentPaperList = Store.CurrentPaperList ?? new();
                SendMessageInScene(FunctionID.ExamOption, SceneMessageCMD.InitQuestionUIList, CurrentPaperList);
                break;
            case SceneMessageCMD.BackToChapter:
                page = 1;
                Store.SaveExamData();
                break;
            case SceneMessageCMD.RedoConfirm:
                Store.ClearQuestionRecord();
                // At once, for another window may have answers of this paper that were never seen here.
                Store.SaveExamData();
                break;
            case SceneMessageCMD.SaveUserSelect when para is OptionChoice choice:
                Record(choice);
                break;
            case SceneMessageCMD.CheckCorrentAnswer:
                // The store gets a copy of the paper beside the question itself.
                Store.UpdateErrorExamData(TempQuestionData, CopyUtil.CopyObject(CurrentPaperList)!);
                CurrentPaperList.CountAnswers();
                // A program that is ended never leaves its page.
                Store.SaveExamData();
                break;
            case SceneMessageCMD.UpdateCurrentQuestionIndex when para is int number:
                Follow(number);
                break;
            case SceneMessageCMD.UpdateErrorData:
                // The page is kept from 0, so a paper reopened with this value begins at its first
                // question. Without questionsInfos nothing is set.
                CurrentPaperList.questionsInfos?.page = 0;
                Store.UpdateErrorExamDataByPaperList(CurrentPaperList);
                break;
        }
    }

    /// <summary>
    /// Turns the number from 1 into an index from 0: number 3 finds the question at 2 and stores
    /// page 2 in it. A number outside the paper changes only the field page, and the former
    /// question stays in TempQuestionData.
    /// </summary>
    private void Follow(int number)
    {
        page = number;
        if (CurrentPaperList.Questions.ElementAtOrDefault(number - 1) is not { } question) return;
        TempQuestionData = question;
        question.page = number - 1;
        Store.UpdatePaperProgress(question.page);
    }

    private void Record(OptionChoice choice)
    {
        var question = TempQuestionData;
        // Refuses a choice when the number and the question have come apart, as after a number
        // that Follow couldn't find.
        if (page != question.page + 1) return;
        var answer = question.userSelectInfo ??= new UserSelectInfo();
        var chosen = answer.userSelectTextArray ??= [];
        // In a single choice the new option replaces the old: with A chosen, a click on B leaves
        // only B. In a multiple choice B is added to A.
        if (choice.IsChosen && question.IsSingleChoice) chosen.Clear();
        if (!choice.IsChosen) chosen.Remove(choice.Text);
        else if (!chosen.Contains(choice.Text)) chosen.Add(choice.Text);
        // Judged with each choice, after the list has changed; the page's Check only marks the
        // answer as shown and doesn't judge it.
        question.Judge();
        Store.UpdatePaperProgress(question.page);
        Store.UpdateQuestionState(question);
    }
}
