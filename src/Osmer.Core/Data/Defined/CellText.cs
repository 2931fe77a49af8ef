using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>Reads the numbers and lists that stand in the text of a cell. A wrong number is logged and costs only itself.</summary>
public static class CellText
{
    /// <summary>The entries of a comma-separated list, which may stand in parentheses; none for a blank text.</summary>
    public static List<string> Entries(string list) => [.. list.Replace("(", "").Replace(")", "").Split(',').Where(entry => !string.IsNullOrWhiteSpace(entry))];

    public static int? Whole(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    public static string Of(int number) => number.ToString(CultureInfo.InvariantCulture);

    public static float Real(string text, string column)
    {
        if (string.IsNullOrWhiteSpace(text)) return 0;
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)) return number;
        EngineLog.Error($"\"{text}\" in the column {column} is no number and counts as 0.");
        return 0;
    }

    /// <summary>The first two numbers of a cell; both are 0 when it has fewer.</summary>
    public static (float First, float Second) Pair(DbRow row, string column, char separator) =>
        row[column].Split(separator) is [var first, var second, ..] ? (Real(first, column), Real(second, column)) : default;
}
