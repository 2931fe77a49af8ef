using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>What both kinds of question page share: paging, the answer card, starting anew, and handing the answers in when the page is left.</summary>
public abstract class QuestionPage(BaseOsmerScene scene, FunctionID fid, ExamOptionMode mode, bool defaultEventActive) : ExamPage(scene, fid, defaultEventActive)
{
    protected const string NothingChosen = "noChooseCtrl";

    private const string Overview = "QuestionLibControl", RedoQuestion = "ClearRecordTip";

    private const int RodParts = 30;

    private static readonly string[] Overlays = [Overview, RedoQuestion, NothingChosen];

    private AnswerCard card = null!;
    private PaperWords words = new(new());

    /// <summary>Whether the answer card is open, where it comes and goes.</summary>
    public override object? Kept
    {
        get => HasCardButton && IsOpen(Overview) ? true : null;
        set
        {
            if (value is true && HasCardButton) SetPage(Overview, true);
        }
    }

    protected ExamOptionMode curExamOptionMode => mode;

    protected PaperList CurrentPaperList { get; private set; } = new();

    /// <summary>The number of the question that is shown, from 1.</summary>
    protected int page { get; private set; } = 1;

    protected QuestionUserList? Question => CurrentPaperList.Questions.ElementAtOrDefault(page - 1);

    protected virtual UiText QuestionText => Panel.Require<UiText>("question");

    private bool HasCardButton => Panel.GetChild("overview") is not null;

    public override void UiInstanceAfter()
    {
        // Where there is no button for it, the card stays.
        card = new AnswerCard(Panel.Require<UiComponent>("QuestionLib"), GoTo, HasCardButton ? () => SetPage(Overview, false) : null, () => SetPage(RedoQuestion, true));
        Panel.RequireController("Mode").SelectedIndex = (int)mode;
        foreach (var overlay in Overlays) Panel.RequireController(overlay).OnChanged.Set(() => FollowOverlay(overlay));
        OnClick("answers", Check);
        OnClick("上一页", () => ChangeToView(page - 2));
        OnClick("下一页", () => ChangeToView(page));
        OnClick("overview", () => SetPage(Overview, !IsOpen(Overview)));
        OnClick("scrim", () => SetPage(Overview, false));
        OnClick("Redo/confirm", Redo);
        OnClick("Redo/cancel", () => SetPage(RedoQuestion, false));
        TellController(SceneMessageCMD.Init);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.InitQuestionUIList && para is PaperList paper) ShowPaper(paper);
        else if (cmd == SceneMessageCMD.Show2DOption) UiDisplay(true);
    }

    public override void Exit()
    {
        base.Exit();
        if (Scene is ExamScene { IsReplaced: true }) return;
        if (mode == ExamOptionMode.Error) TellController(SceneMessageCMD.UpdateErrorData);
        TellController(SceneMessageCMD.BackToChapter);
    }

    /// <summary>The user asks whether the answer is right.</summary>
    protected abstract void Check();

    /// <summary>Fills in the question with its answer and result.</summary>
    /// <param name="said">The same question as it stands in the present language.</param>
    protected abstract void RenderListViewItem(QuestionUserList question, QuestionUserList said);

    /// <summary>Another question is shown, or the same one anew.</summary>
    protected virtual void RefreshVirtualList()
    {
        TellController(SceneMessageCMD.UpdateCurrentQuestionIndex, page);
        Draw();
    }

    protected override void TakeLanguage()
    {
        words.TakeLanguage();
        Panel.Require<UiText>("title").Text = words.Name;
        Draw();
    }

    protected void ChangeToView(int index)
    {
        if (index < 0 || index >= CurrentPaperList.Questions.Count) return;
        page = index + 1;
        SetPage(NothingChosen, false);
        RefreshVirtualList();
    }

    protected void Draw()
    {
        if (Question is not { } question) return;
        var count = CurrentPaperList.Questions.Count;
        Panel.Require<UiText>("pageText").Text = $"{page}/{count}";
        QuestionText.Text = $"{page}. {words.Of(question).title}";
        var rod = Panel.Require<UiProgress>("rod");
        (rod.Parts, rod.Most, rod.Value) = (RodParts, count, page);
        Panel.Require<UiButton>("上一页").Enabled = page > 1;
        Panel.Require<UiButton>("下一页").Enabled = page < count;
        // Handed in again, an old mistake would come back into the book.
        Panel.Require<UiButton>("answers").Enabled = !question.IsChecked;
        SetPage("ResultControl", question.IsChecked);
        SetPage("ResultShow", question.userSelectInfo is { isError: true });
        card.Show(CurrentPaperList.Questions, words, page - 1);
        RenderListViewItem(question, words.Of(question));
    }

    /// <summary>An answer has been judged. In the book of mistakes that counts at once, though the page shows all of its questions until it is left.</summary>
    protected void NoteChecked()
    {
        if (mode == ExamOptionMode.Error) ExamDefined.GetInstance().SaveMistakes(CurrentPaperList);
    }

    protected void TellController(SceneMessageCMD cmd, object? para = null) => SendMessageInScene(FunctionID.ExamOptionController, cmd, para);

    private void ShowPaper(PaperList paper)
    {
        (CurrentPaperList, words) = (paper, new PaperWords(paper));
        // It may have been opened in the other language, before the window turned.
        words.TakeLanguage();
        Panel.Require<UiText>("title").Text = words.Name;
        // The paper may have become shorter since.
        ChangeToView(Math.Clamp(paper.questionsInfos?.page ?? 0, 0, Math.Max(0, paper.Questions.Count - 1)));
    }

    private void GoTo(int index)
    {
        SetPage(Overview, false);
        ChangeToView(index);
    }

    private void Redo()
    {
        TellController(SceneMessageCMD.RedoConfirm);
        SetPage(RedoQuestion, false);
        GoTo(0);
    }

    /// <summary>The back key closes it before it leaves the page, and the cursor doesn't stand over it, nor come back to a checked answer.</summary>
    private void FollowOverlay(string overlay)
    {
        Scene.PhysicalReturnUpdate(overlay + IndexNo, () => SetPage(overlay, false), IsOpen(overlay));
        SendMessageInScene(FunctionID.CursorMode, Overlays.Any(IsOpen) || Question is { IsChecked: true } ? SceneMessageCMD.CloseCursorMode : SceneMessageCMD.OpenCursorMode);
    }

    private bool IsOpen(string overlay) => Panel.RequireController(overlay).SelectedIndex == 1;

    private void OnClick(string path, Action action) => Panel.Find(path)?.OnClick.Set(action);
}
