using System.Numerics;
using Osmer.Ui;
using SkiaSharp;

namespace Osmer.Painting;

/// <summary>One step of drawing on a board, in its pixels.</summary>
/// <param name="Mode">Without one, the step clears the board.</param>
/// <param name="Brush">As it was when the step began.</param>
/// <param name="Unit">How many of the board's pixels make one of the largest board.</param>
/// <param name="PixelsPerMetre">Of the board as it stands in the room.</param>
public sealed record Figure(FigureMode Mode, PaintSetting Brush, float Unit, float PixelsPerMetre)
{
    private const float ArrowHead = 128;

    /// <summary>Half the width of an arrow's head, as a share of its length.</summary>
    private const float HeadSpread = 0.42f;

    /// <summary>The way of the pointer, from the press on.</summary>
    public List<Vector2> Points { get; init; } = [];

    public string Text { get; init; } = "";

    private float LineWidth => Brush.circalRadius * Unit;

    public void Draw(SKCanvas canvas)
    {
        if (Mode == FigureMode.Null)
        {
            canvas.Clear();
            return;
        }

        using var paint = MakePaint();
        var (from, to) = (Points[0], Points[^1]);
        switch (Mode)
        {
            case FigureMode.pen or FigureMode.earser:
                DrawWay(canvas, paint);
                break;
            case FigureMode.arrow:
                DrawArrow(canvas, from, to, paint);
                break;
            case FigureMode.circal:
                canvas.DrawOval(from.X, from.Y, Math.Abs(to.X - from.X), Math.Abs(to.Y - from.Y), paint);
                break;
            case FigureMode.square:
                canvas.DrawRect(new SKRect(from.X, from.Y, to.X, to.Y).Standardized, paint);
                break;
            case FigureMode.text:
                Lettering.Write(canvas, Text, to, PaintSetting.textRadius * Unit, paint);
                break;
        }
    }

    private SKPaint MakePaint() => new()
    {
        Color = Painter.ToSkia(Brush.color),
        BlendMode = Mode == FigureMode.earser ? SKBlendMode.Clear : SKBlendMode.SrcOver,
        IsStroke = Mode != FigureMode.text,
        // The smallest eraser is less than a pixel; it takes at least a line of its size.
        StrokeWidth = Mode == FigureMode.earser ? 2 * Math.Max(Brush.radius * PixelsPerMetre, LineWidth) : LineWidth,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
        IsAntialias = true,
    };

    /// <summary>Curves from middle to middle round the corners of a quick hand.</summary>
    private void DrawWay(SKCanvas canvas, SKPaint paint)
    {
        using var way = new SKPathBuilder();
        way.MoveTo(Points[0]);
        for (var i = 1; i < Points.Count - 1; i++) way.QuadTo(Points[i], (Points[i] + Points[i + 1]) / 2);
        way.LineTo(Points[^1]);
        using var path = way.Detach();
        canvas.DrawPath(path, paint);
    }

    private void DrawArrow(SKCanvas canvas, Vector2 from, Vector2 tip, SKPaint paint)
    {
        if (from == tip) return;
        var head = Vector2.Normalize(tip - from) * Math.Min(ArrowHead / Brush.arrowRadius * Unit, Vector2.Distance(from, tip));
        var (neck, side) = (tip - head, new Vector2(-head.Y, head.X) * HeadSpread);
        canvas.DrawLine(from, neck, paint);
        using var outline = new SKPathBuilder();
        outline.AddPoly([tip, neck + side, neck - side], true);
        using var path = outline.Detach();
        paint.IsStroke = false;
        canvas.DrawPath(path, paint);
    }
}
