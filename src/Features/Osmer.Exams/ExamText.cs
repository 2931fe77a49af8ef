namespace Osmer.Exams;

/// <summary>The texts that the exercises put together in code, by their numbers in the language tables.</summary>
internal enum ExamText
{
    Progress = 5200,
    MistakeCount,
    SingleChoice,
    MultipleChoice,
    NoServer,
    EmptyPaper,
    Damaged,
    NotSaved,
    Opening,
    RightCount,
    WrongCount,
    Withdrawn,
}
