/*
 * Turns a string and a wanted face into runs of glyphs, each run in a single face. Shape answers
 * from a cache under a lock; on a miss ShapeAnew cuts the text where Fonts.For names another face,
 * and ShapeRun has HarfBuzz shape each cut. Callers get the cached list itself, so they must not
 * change it. Measures are shares of the em, so one result serves all font sizes.
 */
using System.Text;
using System.Text.RegularExpressions;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Osmer.Ui;

/// <summary>Turns letters into glyphs, and remembers what it has shaped.</summary>
internal static partial class Shaper
{
    private const int Remembered = 4000;

    private static readonly Dictionary<(string, Typeface), List<ShapedRun>> Known = [];
    private static readonly Lock Gate = new();
    private static readonly Feature[] Proportional = [new(new Tag('p', 'w', 'i', 'd'), 1)];

    /// <summary>Shapes a stretch; clusters count from its start. Letters that the face lacks come from other fonts.</summary>
    public static List<ShapedRun> Shape(string text, Typeface face)
    {
        // Fonts.For may take its own lock inside this one, so code holding that lock must not call
        // Shape.
        lock (Gate)
        {
            if (Known.TryGetValue((text, face), out var runs)) return runs;
            // A full cache is emptied at once; lists already handed out stay valid.
            if (Known.Count >= Remembered) Known.Clear();
            return Known[(text, face)] = ShapeAnew(text, face);
        }
    }

    private static List<ShapedRun> ShapeAnew(string text, Typeface wanted)
    {
        var runs = new List<ShapedRun>();
        var start = 0;
        Typeface? current = null;
        for (var i = 0; i < text.Length;)
        {
            // An unpaired surrogate isn't a rune, so U+FFFD picks its face.
            if (!Rune.TryGetRuneAt(text, i, out var letter)) letter = Rune.ReplacementChar;
            var face = Fonts.For(letter, wanted);
            // Whitespace never causes a cut: where the face lacks 肌, "ab 肌" gives the runs "ab "
            // and "肌".
            if (current is not null && face != current && !Rune.IsWhiteSpace(letter))
            {
                runs.Add(ShapeRun(text, start, i - start, current));
                start = i;
            }

            if (current is null || !Rune.IsWhiteSpace(letter)) current = face;
            i += char.IsHighSurrogate(text[i]) && i + 1 < text.Length ? 2 : 1;
        }

        if (current is not null) runs.Add(ShapeRun(text, start, text.Length - start, current));
        return runs;
    }

    [GeneratedRegex(@"\p{Nd}+(?:[.,:/٫٬]\p{Nd}+)*")]
    private static partial Regex Number();

    private static ShapedRun ShapeRun(string text, int start, int length, Typeface face)
    {
        using var buffer = new Buffer();
        var letters = text.Substring(start, length);
        Fill(letters);
        int[]? places = null;
        if (buffer.Direction == Direction.RightToLeft && Number().IsMatch(letters))
        {
            // Whoever writes from the right reads numbers from the left all the same.
            places = [.. Enumerable.Range(0, length)];
            // HarfBuzz returns right-to-left glyphs in visual order, which would turn digits
            // round, so they are turned beforehand. With "12" at places 3 and 4, places ends in 4,
            // 3.
            foreach (Match number in Number().Matches(letters)) places.AsSpan(number.Index, number.Length).Reverse();
            Fill(string.Concat(places.Select(place => letters[place])));
        }

        // Quotes and dashes are as wide as Chinese letters unless the text has none.
        face.Shaping.Shape(buffer, LineBreaks.HasWide(text) ? [] : Proportional);
        // Both spans point into the buffer's memory, so they are copied before it is disposed.
        var infos = buffer.GetGlyphInfoSpan();
        var steps = buffer.GetGlyphPositionSpan();
        var count = infos.Length;
        var run = new ShapedRun(face, new ushort[count], new int[count], new float[count], new float[count], new float[count]);
        for (var i = 0; i < count; i++)
        {
            run.Glyphs[i] = (ushort)infos[i].Codepoint;
            var place = (int)infos[i].Cluster;
            // Undoes the turned digits, then counts from the start of the whole text.
            run.Clusters[i] = start + (places?[place] ?? place);
            run.Advances[i] = steps[i].XAdvance / (float)face.UnitsPerEm;
            run.OffsetsX[i] = steps[i].XOffset / (float)face.UnitsPerEm;
            // HarfBuzz's y points up, the canvas's down.
            run.OffsetsY[i] = -steps[i].YOffset / (float)face.UnitsPerEm;
        }

        return run;

        void Fill(string shaped)
        {
            buffer.ClearContents();
            buffer.AddUtf16(shaped);
            buffer.GuessSegmentProperties();
        }
    }
}
