namespace Osmer.Exams;

/// <summary>A whole book: that of the exercises, or that of the mistakes. The server's list of chapters has this shape too.</summary>
public sealed class ExamRoot
{
    public string? msg;
    public List<BigList>? bigList;
    public int code;
    public List<MajorList>? majorList;
    public string? maxVersion;

    /// <summary>No list has a gap where a record should be.</summary>
    internal bool IsWhole => bigList is not null && bigList.All(bank => bank is not null && (bank.chapterList ?? []).All(chapter =>
        chapter is not null && (chapter.paperList ?? []).All(paper => paper is not null && paper.Questions.All(question => question is not null))));

    /// <summary>Files a question under the bank and chapter from which its paper was opened.</summary>
    public void AddError(List<MajorList>? majors, PaperList paper, QuestionUserList question)
    {
        if (paper.questionsInfos is not { } origin) return;
        var bank = FindBank(origin.app_id);
        if (bank is null) (bigList ??= []).Add(bank = new BigList());
        bank.AddError(majors, paper, question);
    }

    /// <summary>Takes a question out, and with it what it leaves empty.</summary>
    public void DeleteError(List<MajorList>? majors, PaperList paper, QuestionUserList question)
    {
        if (paper.questionsInfos is not { } origin || FindBank(origin.app_id) is not { } bank) return;
        bank.DeleteError(majors, paper, question);
        if (bank.chapterList is null or []) bigList!.Remove(bank);
    }

    internal BigList? FindBank(string? appId) => bigList?.Find(bank => bank.app_id == appId);
}
