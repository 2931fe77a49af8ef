/*
 * Asks for an acupoint and leaves the marker, the judging and the camera to AcuExamOperation,
 * which it reaches only by messages. Each question drawn is announced there by its number. A check
 * goes out as CheckCorrentAnswer, and the page draws the result when the same command comes back.
 * Both sides share the question's userSelectInfo, which is filled when a marker is placed and
 * judged.
 */
using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>The page beside the body that asks for an acupoint, and tells where it lies.</summary>
public sealed class AcuExamUIFunction(BaseOsmerScene scene, FunctionID fid, ExamOptionMode mode, bool defaultEventActive)
    : QuestionPage(scene, fid, mode, defaultEventActive)
{
    public override object? Kept
    {
        get => (TipButton.Selected, base.Kept);
        set
        {
            // A value of any other shape is dropped whole, so the base gets nothing either.
            if (value is not (bool hasTip, var card)) return;
            if (hasTip) ShowTip();
            base.Kept = card;
        }
    }

    protected override string Component => "AcuOption";

    private UiButton TipButton => Panel.Require<UiButton>("tipBtn");

    public override void UiInstanceAfter()
    {
        TipButton.OnChanged.Set(() => SetPage("ShowAcuTip", TipButton.Selected));
        Panel.Require<UiButton>("understood").OnClick.Set(() => SetPage(NothingChosen, false));
        base.UiInstanceAfter();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.FirstUpdateAcuQuestion && Question is not null) ShowOnBody();
        if (cmd == SceneMessageCMD.SaveUserSelect) SetPage(NothingChosen, false);
        if (cmd != SceneMessageCMD.CheckCorrentAnswer) return;
        NoteChecked();
        Draw();
    }

    public override void Exit()
    {
        ExamDefined.UpdateErrorExamDataByIsShowAs(CurrentPaperList);
        base.Exit();
    }

    protected override void RefreshVirtualList()
    {
        // The marker goes with its question, so an answer that wasn't checked must be given anew.
        ExamDefined.UpdateErrorExamDataByIsShowAs(CurrentPaperList);
        base.RefreshVirtualList();
        // Goes out before the question is shown, because showing it sets the camera and may place
        // a marker.
        SendMessageInScene(FunctionID.All_Exclude_Myself, SceneMessageCMD.Reset);
        ShowOnBody();
    }

    protected override void RenderListViewItem(QuestionUserList question, QuestionUserList said)
    {
        // A checked question shows its tip for good and needs no button; an unchecked one starts
        // with the tip closed.
        Panel.Require<UiText>("AcuTip").Text = OsmerAcuSubmodelDefined.QueryDingweiBySmName(question.correct ?? "");
        (TipButton.Selected, TipButton.Visible) = (false, !question.IsChecked);
        SetPage("ShowAcuTip", question.IsChecked);
    }

    protected override void TakeLanguage()
    {
        // Read before the base call, since drawing a question switches the button off.
        var showsTip = TipButton.Selected;
        base.TakeLanguage();
        if (showsTip) ShowTip();
    }

    protected override void Check()
    {
        // Without a marker there is no userSelectInfo, so only the hint appears and nothing is
        // sent.
        var isMarked = Question?.userSelectInfo is not null;
        SetPage(NothingChosen, !isMarked);
        if (isMarked) SendMessageInScene(FunctionID.AcuExamOperation, SceneMessageCMD.CheckCorrentAnswer);
    }

    private void ShowTip()
    {
        TipButton.Selected = true;
        SetPage("ShowAcuTip", true);
    }

    /// <summary>
    /// Counts from one: page 1 becomes index 0 in the paper's questions.
    /// </summary>
    private void ShowOnBody() => SendMessageInScene(FunctionID.AcuExamOperation, SceneMessageCMD.UpdateCurrentQuestionIndex, page);
}
