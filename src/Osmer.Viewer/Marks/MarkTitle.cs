namespace Osmer.Viewer.Marks;

/// <summary>How long the titles of marks and labels may be: as wide as ten Chinese characters, of which each has room for three Latin letters.</summary>
public static class MarkTitle
{
    private const int Longest = 10;
    private const int LettersInOne = 3;
    private const char FirstWide = '\u2E80';

    public static bool IsTooLong(string title) => title.Sum(letter => letter < FirstWide ? 1 : LettersInOne) > Longest * LettersInOne;
}
