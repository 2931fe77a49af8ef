namespace Osmer.Exams;

/// <summary>What a paper says in the present language. Its answers stay in the book of the language in which it was opened.</summary>
internal sealed class PaperWords
{
    private readonly PaperList paper;
    private PaperList said;

    public PaperWords(PaperList paper) => said = this.paper = paper;

    public string Name => said.name ?? "";

    /// <summary>The question itself where the other language doesn't have the same one.</summary>
    public QuestionUserList Of(QuestionUserList question) => said.Questions.FirstOrDefault(other => other.id == question.id && other.correct == question.correct) ?? question;

    public void TakeLanguage() => said = ExamDefined.GetInstance().IsOfOtherLanguage ? FindTwin() ?? paper : paper;

    /// <summary>The packaged banks have all papers in both languages; the numbers of chapters, majors and questions are the same.</summary>
    private PaperList? FindTwin() => ExamDefined.AddACUExam(null).bigList!
        .SelectMany(bank => bank.chapterList ?? []).SelectMany(chapter => chapter.paperList ?? [])
        .FirstOrDefault(other => (other.chapter_id, other.major_id) == (paper.chapter_id, paper.major_id));
}
