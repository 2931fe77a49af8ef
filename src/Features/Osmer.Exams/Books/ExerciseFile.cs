namespace Osmer.Exams;

/// <summary>The file with the book of exercises. Of each question it keeps the answer that was given last, in whichever window.</summary>
internal sealed class ExerciseFile(string path) : BookFile(path)
{
    protected override ExamRoot Merge(ExamRoot book, ExamRoot others)
    {
        var before = Open(Known);
        others.bigList!.AddRange(book.bigList!.Where(bank => others.FindBank(bank.app_id) is null));
        // An older program may have written it.
        ExamDefined.AddNewChapters(others);
        foreach (var bank in book.bigList!)
        {
            foreach (var chapter in bank.chapterList ?? [])
            {
                foreach (var paper in chapter.paperList ?? [])
                {
                    var (old, papers) = (PapersOf(before)?.Find(IsSame), PapersOf(others));
                    if (papers?.FindIndex(IsSame) is not (>= 0 and var place) || Json.Write(old) == Json.Write(paper)) continue;
                    TakeAnswers(paper, old, papers[place]);
                    papers[place] = paper;

                    bool IsSame(PaperList other) => other.paper_id == paper.paper_id;
                }

                List<PaperList>? PapersOf(ExamRoot? root) => root?.FindBank(bank.app_id)?.FindChapter(chapter.chapter_name)?.paperList;
            }
        }

        return others;
    }

    /// <summary>Gives a paper the answers of another window, but for the questions that were answered here since.</summary>
    private static void TakeAnswers(PaperList paper, PaperList? before, PaperList other)
    {
        // Whoever begins anew wants none of the old answers back.
        if (before?.HasAnswers == true && !paper.HasAnswers) return;
        foreach (var question in paper.Questions)
        {
            var (own, theirs) = (question.userSelectInfo, AnswerIn(other));
            if (Json.Write(own) == Json.Write(AnswerIn(before)) || (own is { isShowAs: false } && theirs is { isShowAs: true })) question.userSelectInfo = theirs;

            UserSelectInfo? AnswerIn(PaperList? copy) => copy?.Questions.FirstOrDefault(held => held.id == question.id)?.userSelectInfo;
        }

        paper.CountAnswers();
    }
}
