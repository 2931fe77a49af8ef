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

    protected override ExamOptionMode Mode => ExamOptionMode.Error;

    protected override IEnumerator<Step?> Get(ListedPaper listed, Action<PaperList> open)
    {
        using (var steps = ExamDefined.RenewMistakes(listed.Paper))
            while (steps.MoveNext()) yield return steps.Current;
        Store.GetErrorEachChapterData(
            listed.Bank.app_id!, listed.Bank.name ?? "", listed.Chapter.chapter_name!, LocalpaperList.Currentmajor_id, open, listed.Paper.paper_id);
    }
}
