using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Writes in the interface's letters on a canvas that is no part of it.</summary>
public static class Lettering
{
    private const float LineHeight = 1.2f;

    /// <summary>Bold, from its upper left corner on, and as wide as it is.</summary>
    public static void Write(SKCanvas canvas, string text, SKPoint corner, float size, SKPaint paint)
    {
        var block = TextBlock.Set(text, new TextFormat(Serif: false, Bold: true, size, LineHeight, float.PositiveInfinity, 0, TextAlign.Start));
        foreach (var line in block.Lines)
            foreach (var piece in line.Pieces) canvas.DrawText(piece.Glyphs, corner.X + line.X + piece.X, corner.Y + line.Baseline, paint);
    }
}
