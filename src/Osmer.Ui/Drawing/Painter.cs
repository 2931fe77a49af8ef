using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>What a node draws itself with; lengths are design units, edges fall on whole pixels.</summary>
public sealed class Painter
{
    private const float ThinLine = 4f;
    private const float DarkTextGrowth = 0.2f;
    private const float HaloWidth = 8f;

    private readonly SKPaint paint = new() { IsAntialias = true };

    internal Painter(SKCanvas canvas, UiTheme theme)
    {
        Canvas = canvas;
        Theme = theme;
    }

    public SKCanvas Canvas { get; }

    public UiTheme Theme { get; }

    /// <summary>The state of the control that is being drawn.</summary>
    public ColourState State { get; internal set; }

    /// <summary>How strongly a single node is drawn; groups fade as a whole.</summary>
    internal float Alpha { get; set; } = 1f;

    public static SKColor ToSkia(Colour colour) => new(Channel(colour.R), Channel(colour.G), Channel(colour.B), Channel(colour.A));

    public Colour Colour(UiColour colour)
    {
        var value = colour.In(Theme, State);
        return Alpha < 1f ? value.WithAlpha(value.A * Alpha) : value;
    }

    public void Fill(SKRect box, Corners corners, UiColour colour, float strength = 1f)
    {
        var value = Colour(colour);
        if (strength < 1f) value = value.WithAlpha(value.A * strength);
        if (value.A <= 0f) return;
        paint.Color = ToSkia(value);
        paint.Style = SKPaintStyle.Fill;
        Shape(Snap(box), corners);
    }

    /// <summary>Fills a box with one colour that turns into another towards its lower edge.</summary>
    public void FillDown(SKRect box, UiColour top, UiColour bottom)
    {
        var (from, to) = (Colour(top), Colour(bottom));
        // One band for each step that the eye could see: much faster than a gradient, and the same to look at.
        var most = MathF.Max(MathF.Abs(from.R - to.R), MathF.Max(MathF.Abs(from.G - to.G), MathF.Abs(from.B - to.B)));
        var bands = Math.Max(1, (int)MathF.Ceiling(most * 255f));
        for (var i = 0; i < bands; i++)
        {
            var band = new SKRect(box.Left, box.Top + box.Height * i / bands, box.Right, box.Top + box.Height * (i + 1) / bands);
            Fill(band, default, Engine.Colour.Mix(from, to, (i + 0.5f) / bands));
        }
    }

    /// <summary>Draws a line along the inner side of a box.</summary>
    public void Edge(SKRect box, Corners corners, float width, UiColour colour)
    {
        var value = Colour(colour);
        if (value.A <= 0f || width <= 0f) return;
        paint.Color = ToSkia(value);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = SnapLength(width);
        var inner = Snap(box);
        inner.Inflate(-paint.StrokeWidth / 2f, -paint.StrokeWidth / 2f);
        Shape(inner, corners.Grown(-paint.StrokeWidth / 2f));
    }

    public void Circle(float x, float y, float radius, UiColour colour, float lineWidth = 0f)
    {
        paint.Color = ToSkia(Colour(colour));
        paint.Style = lineWidth > 0f ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        paint.StrokeWidth = lineWidth;
        Canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Draws a part of a ring, from the top clockwise.</summary>
    public void Arc(SKRect circle, float from, float degrees, float lineWidth, UiColour colour)
    {
        paint.Color = ToSkia(Colour(colour));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = lineWidth;
        Canvas.DrawArc(circle, from - 90f, degrees, false, paint);
    }

    /// <summary>Draws the edge round the letters of a text that comes next.</summary>
    internal void Halo(TextBlock block, float x, float y, UiColour colour)
    {
        (paint.Color, paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (ToSkia(Colour(colour)), SKPaintStyle.StrokeAndFill, HaloWidth, SKStrokeJoin.Round);
        foreach (var line in block.Lines)
            foreach (var piece in line.Pieces) Canvas.DrawText(piece.Glyphs, x + line.X + piece.X, y + line.Baseline, paint);
    }

    internal void Text(TextBlock block, float x, float y, UiColour colour)
    {
        foreach (var line in block.Lines)
        {
            foreach (var piece in line.Pieces)
            {
                var ink = Colour(piece.Span.Colour ?? colour);
                paint.Color = ToSkia(ink);
                // Dark letters look thinner than light ones of the same shape.
                paint.Style = IsDark(ink) ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
                paint.StrokeWidth = DarkTextGrowth / Canvas.TotalMatrix.ScaleY;
                Canvas.DrawText(piece.Glyphs, x + line.X + piece.X, y + line.Baseline, paint);
                if (piece.Span.Underline)
                    Canvas.DrawRect(x + line.X + piece.X, y + line.Baseline + piece.Size * 0.12f, piece.Width, piece.Size * 0.05f, paint);
            }
        }
    }

    /// <summary>The box with its edges moved onto whole pixels, so that lines are sharp.</summary>
    internal SKRect Snap(SKRect box)
    {
        var matrix = Canvas.TotalMatrix;
        if (matrix.SkewX != 0f || matrix.SkewY != 0f || matrix.ScaleX <= 0f || matrix.ScaleY <= 0f) return box;
        var (left, right) = Snap(box.Left, box.Right, matrix.ScaleX, matrix.TransX);
        var (top, bottom) = Snap(box.Top, box.Bottom, matrix.ScaleY, matrix.TransY);
        return new SKRect(left, top, right, bottom);
    }

    internal float SnapLength(float length)
    {
        // In a turned object the matrix's own ScaleX is only the cosine's share.
        var matrix = Canvas.TotalMatrix;
        var scale = float.Hypot(matrix.ScaleX, matrix.SkewY);
        return scale <= 0f ? length : Math.Max(1f, MathF.Round(length * scale)) / scale;
    }

    private static (float Start, float End) Snap(float start, float end, float scale, float shift)
    {
        var from = MathF.Round(start * scale + shift);
        var to = MathF.Round(end * scale + shift);
        // Thin lines are all equally thick, wherever they fall.
        if ((end - start) * scale < ThinLine) to = from + Math.Max(1f, MathF.Round((end - start) * scale));
        return ((from - shift) / scale, (to - shift) / scale);
    }

    private static bool IsDark(Colour colour) => colour.R * 0.3f + colour.G * 0.6f + colour.B * 0.1f < 0.25f;

    private static byte Channel(float value) => (byte)Math.Clamp(value * 255f + 0.5f, 0f, 255f);

    private void Shape(SKRect box, Corners corners)
    {
        if (corners.IsSquare)
        {
            Canvas.DrawRect(box, paint);
            return;
        }

        var most = Math.Min(box.Width, box.Height) / 2f;
        if (corners.IsEven)
        {
            var radius = Math.Min(corners.TopLeft, most);
            Canvas.DrawRoundRect(box, radius, radius, paint);
            return;
        }

        using var shape = new SKRoundRect();
        shape.SetRectRadii(box, [
            new(Math.Min(corners.TopLeft, most), Math.Min(corners.TopLeft, most)),
            new(Math.Min(corners.TopRight, most), Math.Min(corners.TopRight, most)),
            new(Math.Min(corners.BottomRight, most), Math.Min(corners.BottomRight, most)),
            new(Math.Min(corners.BottomLeft, most), Math.Min(corners.BottomLeft, most))]);
        Canvas.DrawRoundRect(shape, paint);
    }
}
