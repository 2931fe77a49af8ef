namespace Osmer.Ui;

/// <summary>Where a line may end, in Chinese and in Latin text.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "，。、；：？！）》」』】〉”’…—～·％,.;:!?)]}%";
    private const string NeverLast = "（《「『【〈“‘([{";

    public static bool Between(char before, char after)
    {
        if (char.IsWhiteSpace(after)) return false;
        if (NeverFirst.Contains(after) || NeverLast.Contains(before)) return false;
        if (char.IsWhiteSpace(before) || before is '-' or '–' or '/') return true;
        return IsWide(before) || IsWide(after);
    }

    /// <summary>It belongs to the letter before it, as a full stop does.</summary>
    public static bool Follows(char letter) => char.IsWhiteSpace(letter) && letter is not '\n' || NeverFirst.Contains(letter);

    public static bool IsWide(char letter) =>
        letter is >= '\u2E80' and <= '\u9FFF' or >= '\uAC00' and <= '\uD7AF' or >= '\uF900' and <= '\uFAFF' or >= '\uFE30' and <= '\uFE4F'
            or >= '\uFF00' and <= '\uFFEF' || char.IsSurrogate(letter);

    public static bool HasWide(string text)
    {
        foreach (var letter in text)
            if (IsWide(letter)) return true;
        return false;
    }
}
