namespace Osmer.Exams;

/// <summary>The server's reply with the questions of a paper.</summary>
public sealed class QuestionRoot
{
    public string? msg;
    public int code;
    public string? maxVersion;
    public List<QuestionUserList>? questionList;
}
