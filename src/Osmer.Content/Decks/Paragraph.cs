/*
 * Breaks a text into lines that fit a width and draws them on a canvas. The constructor does the
 * breaking, so Width and Height are known before Draw, and PagePainter can place a text before it
 * makes the picture.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Content.Decks;

/// <summary>A text in the look's type, broken into lines.</summary>
internal sealed partial class Paragraph
{
    private const float LineHeight = 1.45f;

    /// <summary>
    /// Shared by all paragraphs, and concurrent because decks are painted on several tasks at once.
    /// </summary>
    private static readonly ConcurrentDictionary<(bool Serif, bool Bold), SKTypeface> Faces = [];

    private readonly List<string> lines = [""];
    private readonly SKFont font;

    public Paragraph(string text, float size, float room, bool serif = false, bool bold = false)
    {
        font = new SKFont(Faces.GetOrAdd((serif, bold), FindFace), size) { Subpixel = true, Hinting = SKFontHinting.None };
        foreach (var word in Words().Matches(text).Select(match => match.Value))
        {
            // An empty line takes any word, so one wider than the room sticks out rather than
            // leaving an empty line. Blanks at the end don't count.
            if (lines[^1].Length > 0 && font.MeasureText((lines[^1] + word).TrimEnd()) > room) lines.Add("");
            lines[^1] += word;
        }
    }

    public float Width => lines.Max(line => font.MeasureText(line.TrimEnd()));

    public float Height => lines.Count * font.Size * LineHeight;

    public void Draw(SKCanvas canvas, float left, float top, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        // Centres the letters in the line's height. Ascent is negative: at size 40, with -36 and
        // 10, the baseline lies 29 + 13 = 42 below the top.
        var baseline = top + font.Size * LineHeight / 2 - (font.Metrics.Ascent + font.Metrics.Descent) / 2;
        foreach (var (index, line) in lines.Index()) canvas.DrawText(line, left, baseline + index * font.Size * LineHeight, SKTextAlign.Left, font, paint);
    }

    /// <summary>
    /// The font manager may answer with another family, so the name is compared. Failing all, a
    /// face that has '心' is taken, so that Chinese can be drawn.
    /// </summary>
    private static SKTypeface FindFace((bool Serif, bool Bold) wanted)
    {
        var (serif, bold) = wanted;
        var style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        return (serif ? Design.SerifFonts : Design.SansFonts)
            .Select(family => SKFontManager.Default.MatchFamily(family, style) is { } found && found.FamilyName == family ? found : null)
            .FirstOrDefault(face => face is not null) ?? SKFontManager.Default.MatchCharacter(null, style, null, '心') ?? SKTypeface.Default;
    }

    /// <summary>What stays on one line: a Latin word, a Chinese letter or the last two, with the marks behind it.</summary>
    [GeneratedRegex(@"(?:[!-\u2E7F]+|..(?=。$)|.)[，。；：、）]*\s*")]
    private static partial Regex Words();
}
