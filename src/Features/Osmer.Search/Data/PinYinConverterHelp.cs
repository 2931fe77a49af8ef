/*
 * Spells each character by itself, then joins the readings into whole spellings, once in full and
 * once with first letters only.
 */
using ToolGood.Words.Pinyin;

namespace Osmer.Search;

/// <summary>Spells a text in pinyin, in every way in which its characters can be read.</summary>
public static class PinYinConverterHelp
{
    public static PingYinModel GetTotalPingYin(string str)
    {
        // Digits are stripped from readings, so "1" has none left. Such a character is dropped
        // here, for an empty list would leave Combine without any spelling.
        var readings = str.Select(ReadingsOf).Where(ways => ways.Count > 0).ToList();
        return new PingYinModel(Combine(readings), Combine(readings.ConvertAll(ways => ways.ConvertAll(way => way[..1]))));
    }

    private static List<string> ReadingsOf(char unit) =>
    [
        .. (SideNames.HasChinese($"{unit}") && WordsHelper.GetAllPinyin(unit) is { Count: > 0 } known ? known : [$"{unit}"])
            .Select(reading => string.Concat(reading.Where(letter => !char.IsDigit(letter))).Trim().ToLowerInvariant())
            .Where(reading => reading.Length > 0).Distinct(),
    ];

    /// <summary>
    /// The empty start gives the first character something to join. Two readings followed by three
    /// give up to six spellings.
    /// </summary>
    private static List<string> Combine(List<List<string>> readings) => readings.Count == 0 ? []
        : readings.Aggregate(new List<string> { "" }, (spellings, ways) => [.. spellings.SelectMany(start => ways.Select(way => start + way)).Distinct()]);

    /// <summary>The full spellings, and those of first letters.</summary>
    public sealed record PingYinModel(List<string> TotalPingYin, List<string> FirstPingYin);
}
