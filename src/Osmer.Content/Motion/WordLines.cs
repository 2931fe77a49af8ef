using System.Globalization;
using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>Reads the texts about joints, tendons and clips line by line, and tells a fault with its place.</summary>
public static class WordLines
{
    public static void Read(string file, Action<string[]> take)
    {
        var number = 0;
        foreach (var line in Engine.OrdinaryFile.ReadLines(file))
        {
            number++;
            try
            {
                if (line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is [_, ..] words) take(words);
            }
            catch (FormatException e)
            {
                throw new ContentException($"content/motion/{Path.GetFileName(file)}:{number}: {e.Message}");
            }
        }
    }

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"expected a number, found '{text}'");

    /// <summary>Tables have blanks between the three, for spreadsheets take "78,438,102" for one large number; elsewhere, and in older tables, there are commas.</summary>
    public static Vector3 Vector(string text) =>
        text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var z]
            ? new Vector3(Number(x), Number(y), Number(z))
            : throw new FormatException($"expected three numbers with blanks or commas between them, found '{text}'");
}
