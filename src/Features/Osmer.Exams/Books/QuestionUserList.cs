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

    internal bool IsMistake => userSelectInfo is { isShowAs: true, isError: true };

    /// <summary>The options that it has, as an answer keeps them: "A.text".</summary>
    internal IEnumerable<string> Options =>
        "ABCDE".Zip([option_a, option_b, option_c, option_d, option_e]).Where(option => !string.IsNullOrEmpty(option.Second)).Select(option => $"{option.First}.{option.Second}");

    /// <summary>Takes over the answer that was given before options or right answer were corrected, and judges a choice by those of today.</summary>
    internal void TakeAnswer(UserSelectInfo answer)
    {
        userSelectInfo = answer;
        if (questionType == QuestionType.ACU || answer.userSelectTextArray is not { } chosen) return;
        List<string> options = [.. Options];
        answer.userSelectTextArray = chosen.FindAll(text => text is { Length: > 0 })
            .ConvertAll(text => options.Find(option => option[1..] == text[1..]) ?? options.Find(option => option[0] == text[0]) ?? text);
        Judge();
    }

    internal void Judge() => userSelectInfo?.isError = !userSelectInfo.Letters.ToHashSet().SetEquals(correct ?? "");

    internal QuestionUserList Unanswered()
    {
        var copy = (QuestionUserList)MemberwiseClone();
        copy.userSelectInfo = null;
        return copy;
    }
}
