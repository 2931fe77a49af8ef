using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>
/// A page of mistakes for scenes that bring their own books and question page: it hands a paper over by a command, and gets the book back.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class ErrorExamFunction(BaseOsmerScene osmerScene, FunctionID fid, ExerciseList data, IReadOnlyList<ExamRoot?> _biglist, bool defaultEventActive)
    : ErrorChapterFunction(osmerScene, fid, data, defaultEventActive)
{
    private const int EveryMajor = -1;
    private const string Regional = "qa2d002", Systematic = "qa2d001";

    private readonly ExamRoot? examroot = _biglist[0];
    private ExamRoot? errorExanRoot = _biglist[1];

    protected override ExamRoot? Book => errorExanRoot;

    protected override string RootText => SceneTable.FindExercise(LocalpaperList.MedicalType == Regional ? Regional : Systematic)!;

    protected override List<MajorList> Majors => errorExanRoot?.majorList ?? examroot?.majorList ?? [];

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd != SceneMessageCMD.ShowExamOption || para is not object[] { Length: > 0 } values || values[0] is not ExamRoot book) return;
        errorExanRoot = book;
        UiDisplay(true);
        InitializeMenu();
        new BookFile(ExamDefined.errorExamDataPath).Write(book);
    }

    protected override bool IsListed(PaperList paper) => base.IsListed(paper) || paper.major_id == EveryMajor;

    protected override void onClickItem(ListedPaper listed, UiTreeNode leaf)
    {
        var info = listed.Paper.questionsInfos ??= new QuestionsInfo();
        (info.chapter_name, info.app_id) = (listed.Chapter.chapter_name, listed.Bank.app_id);
        SendMessageInScene(FunctionID.ErrorExamOption, SceneMessageCMD.ShowExamOption, new object?[] { examroot, listed.Paper, LocalpaperList, errorExanRoot });
        UiDisplay(false);
    }
}
