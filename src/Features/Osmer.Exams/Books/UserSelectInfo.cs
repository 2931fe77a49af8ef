namespace Osmer.Exams;

/// <summary>The user's answer to one question.</summary>
public sealed class UserSelectInfo
{
    /// <summary>The chosen options, each with its letter; for an acupoint the camera text and the place of the marker.</summary>
    public List<string>? userSelectTextArray;

    public bool isError;

    /// <summary>It has been checked.</summary>
    public bool isShowAs;

    public string? correct;

    internal IEnumerable<char> Letters => (userSelectTextArray ?? []).Where(text => !string.IsNullOrEmpty(text)).Select(text => text[0]);
}
