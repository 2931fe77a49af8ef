using ToolGood.Words.Pinyin;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    private const string NoLetter = "*";

    /// <summary>Orders names as a dictionary does: Chinese ones by their pinyin, among the others.</summary>
    public static string SortKey(string name) =>
        string.Concat(name.Select(letter => WordsHelper.GetAllPinyin(letter) is [{ Length: > 0 } reading, ..] ? reading + " " : $"{letter}")).ToLowerInvariant();

    /// <summary>The letter under which a name is sorted: its first character, or the first letter of that character's pinyin.</summary>
    public static string GetFirstPY(string name)
    {
        if (name.Length == 0) return "";
        if (name[0] is >= ' ' and <= '~') return name[..1];
        return WordsHelper.GetAllPinyin(name[0]) is [{ Length: > 0 } reading, ..] ? reading[..1] : NoLetter;
    }
}
