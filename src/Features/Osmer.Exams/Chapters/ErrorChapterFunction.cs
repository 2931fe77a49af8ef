using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>The chapter page for the book of mistakes.</summary>
public class ErrorChapterFunction(BaseOsmerScene osmerScene, FunctionID fid, ExerciseList data, bool defaultEventActive)
    : ChapterFunction(osmerScene, fid, data, defaultEventActive)
{
    protected override ExamRoot? Book => Store.ErrorExamRoot;

    /// <summary>The page below has read the books, but perhaps in another language than the present one.</summary>
    protected override void Prepare()
    {
        SetPage("Mode", true);
        if (Store.IsOfOtherLanguage) Store.Init(null);
    }

    protected override string ProgressOf(PaperList paper) => ExamText.MistakeCount.With(paper.Questions.Count);

    protected override void onClickItem(ListedPaper listed, UiTreeNode leaf) => Store.GetErrorEachChapterData(
        listed.Bank.app_id!, listed.Bank.name ?? "", listed.Chapter.chapter_name!, LocalpaperList.Currentmajor_id,
        paper => ExamScene.OpenQuestions(paper, ExamOptionMode.Error), listed.Paper.paper_id);
}
