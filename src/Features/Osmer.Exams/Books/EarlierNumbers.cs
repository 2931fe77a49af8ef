namespace Osmer.Exams;

/// <summary>
/// Earlier versions numbered the questions about acupoints by their places in the chapter, so that a new point moved all answers behind it.
/// Now each point has a number of its own, and books from before are brought to these.
/// </summary>
internal static class EarlierNumbers
{
    /// <summary>None of the numbers from before is as large.</summary>
    private const int FirstOfPoints = 1_000_000;

    public static void Replace(ExamRoot book)
    {
        List<QuestionUserList> earlier = [.. AcupointsIn(book).Where(question => question.id < FirstOfPoints)];
        if (earlier is []) return;
        var today = AcupointsIn(ExamDefined.AddACUExam(null)).ToLookup(question => question.correct, question => question.id);
        foreach (var question in earlier) question.id = today[question.correct].FirstOrDefault(question.id);
    }

    private static IEnumerable<QuestionUserList> AcupointsIn(ExamRoot book) =>
        from bank in book.bigList
        from chapter in bank.chapterList ?? []
        from paper in chapter.paperList ?? []
        from question in paper.Questions
        where question.questionType == QuestionType.ACU
        select question;
}
