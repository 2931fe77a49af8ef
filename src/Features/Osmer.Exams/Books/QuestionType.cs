namespace Osmer.Exams;

/// <summary>How a question is answered; the numbers are stored.</summary>
public enum QuestionType
{
    /// <summary>By choosing among options.</summary>
    Exam2D,

    /// <summary>By finding an acupoint on the body.</summary>
    ACU,
}
