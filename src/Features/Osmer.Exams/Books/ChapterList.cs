namespace Osmer.Exams;

/// <summary>A chapter of a bank, with a paper for each major.</summary>
public sealed class ChapterList
{
    public string? parent_name;
    public string? chapter_name;
    public List<PaperList>? paperList;

    /// <summary>In the book of mistakes: the number of the paper that was answered last.</summary>
    public int chapter_id;

    public void AddError(PaperList paper, QuestionUserList question)
    {
        var held = FindPaper(paper.paper_id, paper.Currentmajor_id);
        if (held is null) (paperList ??= []).Add(held = new PaperList());
        held.AddError(paper, question);
    }

    public void DeleteError(PaperList paper, QuestionUserList question)
    {
        if (FindPaper(paper.paper_id, paper.Currentmajor_id) is not { } held) return;
        held.DeleteError(question);
        if (held.Questions.Count == 0) paperList!.Remove(held);
    }

    /// <summary>The number decides; the major only where no paper has it.</summary>
    internal PaperList? FindPaper(int paperId, int majorId) =>
        paperList?.Find(paper => paper.paper_id == paperId) ?? paperList?.Find(paper => paper.major_id == majorId);
}
