namespace Osmer.Exams;

/// <summary>How far the user is with a paper, and where it was opened from.</summary>
public sealed class QuestionsInfo
{
    /// <summary>How many questions have an answer.</summary>
    public int surplusProgress;

    public int paperlenght;
    public bool isprogress;
    public int paper_id;
    public string? paper_name;

    /// <summary>The index of the question that was shown last.</summary>
    public int page;

    public string? chapter_name;
    public string? app_id;
    public string? bigListName;
}
