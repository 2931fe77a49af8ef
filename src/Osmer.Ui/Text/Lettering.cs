using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Writes in the interface's letters on a canvas that is no part of it.</summary>
public static class Lettering
{
    private const float LineHeight = 1.2f;

    /// <summary>A text near the right edge has at least this share of the width.</summary>
    private const float LeastRoom = 1 / 3f;

    /// <summary>Bold, and from its upper left corner on, as long as it stays on the canvas: there it wraps, and what would still stick out moves in.</summary>
    public static void Write(SKCanvas canvas, string text, SKPoint corner, float size, SKPaint paint)
    {
        var sheet = canvas.LocalClipBounds;
        var room = MathF.Max(sheet.Right - corner.X, sheet.Width * LeastRoom);
        var block = TextBlock.Set(text, new TextFormat(Serif: false, Bold: true, size, LineHeight, room, 0, TextAlign.Start));
        var left = MathF.Max(sheet.Left, MathF.Min(corner.X, sheet.Right - block.Width));
        var top = MathF.Max(sheet.Top, MathF.Min(corner.Y, sheet.Bottom - block.Height));
        foreach (var line in block.Lines)
            foreach (var piece in line.Pieces) canvas.DrawText(piece.Glyphs, left + line.X + piece.X, top + line.Baseline, paint);
    }
}
