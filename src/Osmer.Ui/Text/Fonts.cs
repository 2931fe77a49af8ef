using System.Text;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>The fonts of the design, taken from the system, and others for letters that they lack.</summary>
internal static class Fonts
{
    private static readonly Typeface?[] DesignFaces = new Typeface?[4];
    private static readonly Dictionary<nint, Typeface> Others = [];
    private static readonly Dictionary<int, Typeface?> Fallbacks = [];
    private static readonly Lock Gate = new();

    public static Typeface Get(bool serif, bool bold)
    {
        lock (Gate) return DesignFaces[(serif ? 2 : 0) + (bold ? 1 : 0)] ??= Load(serif ? Design.SerifFonts : Design.SansFonts, bold);
    }

    /// <summary>The face that can draw a letter: the wanted one, else any font of the system that holds it.</summary>
    public static Typeface For(Rune letter, Typeface wanted)
    {
        if (letter.IsAscii || wanted.Holds(letter.Value)) return wanted;
        lock (Gate)
        {
            if (!Fallbacks.TryGetValue(letter.Value, out var face))
                Fallbacks[letter.Value] = face = Other(SKFontManager.Default.MatchCharacter(letter.Value));
            return face ?? wanted;
        }
    }

    private static Typeface? Other(SKTypeface? typeface)
    {
        if (typeface is null) return null;
        return Others.TryGetValue(typeface.Handle, out var known) ? known : Others[typeface.Handle] = new Typeface(typeface);
    }

    private static Typeface Load(IReadOnlyList<string> families, bool bold)
    {
        var style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        foreach (var family in families)
            if (SKFontManager.Default.MatchFamily(family, style) is { } found && found.FamilyName == family) return new Typeface(found);
        return new Typeface(SKFontManager.Default.MatchCharacter(null, style, null, '肌') ?? SKTypeface.Default);
    }
}
