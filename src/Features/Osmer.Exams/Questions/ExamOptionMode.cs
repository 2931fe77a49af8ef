namespace Osmer.Exams;

/// <summary>Which book a question page works in.</summary>
public enum ExamOptionMode
{
    /// <summary>The exercises: a checked answer reaches the book of mistakes at once.</summary>
    Normal,

    /// <summary>The book of mistakes, which follows the answers when the page is left.</summary>
    Error,
}
