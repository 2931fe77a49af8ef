namespace Osmer.Exams;

/// <summary>One question, with the user's answer.</summary>
public sealed class QuestionUserList
{
    private const string SingleChoice = "单选";

    public int parent_id;
    public string? app_id;
    public QuestionType questionType;
    public string? img;

    /// <summary>The letters of the right options, or the name of the acupoint's sphere.</summary>
    public string? correct;

    public string? level;
    public string? title;

    /// <summary>"单选" or "多选" in every language.</summary>
    public string? type;

    public string? option_d;
    public string? option_e;
    public string? option_b;
    public string? option_c;
    public string? question_range;
    public int id;
    public int chapter_id;
    public string? option_a;
    public string? add_time;
    public int page;
    public UserSelectInfo? userSelectInfo;

    internal bool IsSingleChoice => string.IsNullOrEmpty(type) ? correct is not { Length: > 1 } : type == SingleChoice;

    internal bool IsChecked => userSelectInfo is { isShowAs: true };

    /// <summary>The options that it has, as an answer keeps them: "A.text".</summary>
    internal IEnumerable<string> Options =>
        "ABCDE".Zip([option_a, option_b, option_c, option_d, option_e]).Where(option => !string.IsNullOrEmpty(option.Second)).Select(option => $"{option.First}.{option.Second}");

    internal QuestionUserList Unanswered()
    {
        var copy = (QuestionUserList)MemberwiseClone();
        copy.userSelectInfo = null;
        return copy;
    }
}
