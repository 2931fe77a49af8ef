using System.Globalization;
using System.Text;

namespace Osmer.Core.Util;

/// <summary>Number texts and the "/u" form of Chinese texts.</summary>
[Offered]
public static class StringUtil
{
    public static string CnToUnicode(string? text) =>
        string.Concat((text ?? "").Select(unit => "/u" + ((int)unit).ToString("x", CultureInfo.InvariantCulture)));

    /// <summary>Reads the "/u" form; a part that is no unit ends the reading, and its error is the answer.</summary>
    public static string UnicodeToCn(string text)
    {
        var units = new StringBuilder();
        foreach (var part in text.Replace("/", "").Split('u').Skip(1))
        {
            try { units.Append((char)ushort.Parse(part, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture)); }
            catch (Exception error) when (error is FormatException or OverflowException) { return error.Message; }
        }
        return units.ToString();
    }

    public static string ParseNumberToStringOneDecimal(double value) => value.ToString("0.#", CultureInfo.InvariantCulture);

    public static string ParseNumberToStringTwoDecimal(double value) => value.ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>There is no chat whose words could be kept.</summary>
    public static string FilterChatString(string value) => "";

    public static bool ArrayContains(string source, IEnumerable<string> filters) => filters.Any(source.Contains);
}
