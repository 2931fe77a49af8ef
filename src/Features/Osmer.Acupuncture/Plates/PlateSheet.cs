/*
 * Paints what the layout has decided and changes nothing in it: the placed plates with their
 * leaders, then a notice with the number of points that wait for a name. Draw lends one pen to all
 * leaders, so DrawLeader sets its colour and width each time and DrawArrow goes on with them. Only
 * the set text of the notice is kept from one drawing to the next.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Ui;
using SkiaSharp;

namespace Osmer.Acupuncture;

/// <summary>Draws plates with their leaders over the picture; pointers go through it.</summary>
internal sealed class PlateSheet(PlateLayout layout) : UiObject
{
    private const float Clearance = 10, Ring = 17, ArrowLength = 18, Corner = 10, NoticeSize = 26, NoticeHeight = 42;
    private const int MoreNames = 4610;

    private (int Count, string Text, Caption Set)? notice;

    protected override bool IsSeen => layout.Placed.Count > 0;

    protected override void Draw(Painter painter)
    {
        using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        // Leaders come before all plates, so that a plate covers a line that runs beneath it.
        foreach (var plate in layout.Placed) DrawLeader(painter, plate, pen);
        foreach (var plate in layout.Placed) DrawPlate(painter, plate);
        if (layout.Waiting is not { Count: > 0 } waiting) return;
        var words = Notice(waiting.Count);
        var width = words.Width + 2 * Plate.Margin;
        // Starts at the given place unless it would then go beyond the end: from 900 with an end
        // of 1000 and a width of 140 it moves back to 860.
        var place = SKRect.Create(MathF.Min(waiting.Place.X, waiting.End - width), waiting.Place.Y - NoticeHeight / 2, width, NoticeHeight);
        painter.Fill(place, new Corners(Corner, Corner, Corner, Corner), painter.Theme.Role("label"));
        words.Draw(painter, place.Left + Plate.Margin, place.MidY, painter.Theme.Role("muted"));
    }

    /// <summary>Set anew only when the number or the language has changed.</summary>
    private Caption Notice(int count)
    {
        var text = MultiLanguageSystem.Instance.GetTxtContent(MoreNames);
        // Compares the text before the number is put in, which is how a change of language shows.
        if (notice is not { } known || known.Count != count || known.Text != text)
            notice = known = (count, text, new Caption(string.Format(CultureInfo.InvariantCulture, text, count), NoticeSize));
        return known.Set;
    }

    private static void DrawLeader(Painter painter, Plate plate, SKPaint pen)
    {
        var (isLit, point) = (plate.Target.Point.IsLit, plate.Target.Place);
        var colour = painter.Theme.Role(isLit ? "accent" : "leader");
        pen.Color = Painter.ToSkia(painter.Colour(colour)).WithAlpha(isLit ? byte.MaxValue : (byte)140);
        pen.StrokeWidth = isLit ? 3 : 2;
        var bend = plate.Leader.Start;
        var inHollow = isLit ? null : plate.Target.IntoHollow;
        // A lit leader stops at its ring: with the bend 34 away the share is 17 / 34, half the
        // way. Dividing by at least Ring keeps the share from passing 1, so a very short leader
        // can't run back beyond its bend. Into a hollow the line ends ArrowLength before the
        // point, and the arrow covers the rest.
        var end = inHollow is { } inward
            ? point - inward * ArrowLength
            : point + (bend - point) * ((isLit ? Ring : Clearance) / MathF.Max((bend - point).Length(), Ring));
        painter.Canvas.DrawLine(plate.Root.X, plate.Root.Y, bend.X, bend.Y, pen);
        painter.Canvas.DrawLine(bend.X, bend.Y, end.X, end.Y, pen);
        if (isLit) painter.Circle(point.X, point.Y, Ring, colour, 4);
        else if (inHollow is { } way) DrawArrow(painter, end, point, way, pen);
    }

    /// <summary>The point itself lies farther in.</summary>
    private static void DrawArrow(Painter painter, Vector2 from, Vector2 tip, Vector2 way, SKPaint pen)
    {
        // With way (1, 0) the shaft is 18 long, back lies 9 before the tip and aside is (0, 9), so
        // both strokes meet the tip at 45 degrees.
        var (back, aside) = ((from + tip) / 2, new Vector2(-way.Y, way.X) * ArrowLength / 2);
        painter.Canvas.DrawLine(from.X, from.Y, tip.X, tip.Y, pen);
        painter.Canvas.DrawLine(back.X + aside.X, back.Y + aside.Y, tip.X, tip.Y, pen);
        painter.Canvas.DrawLine(back.X - aside.X, back.Y - aside.Y, tip.X, tip.Y, pen);
    }

    private static void DrawPlate(Painter painter, Plate plate)
    {
        var (isLit, place, theme) = (plate.Target.Point.IsLit, plate.Box, painter.Theme);
        var box = SKRect.Create(place.X, place.Y, place.Width, place.Height);
        var corners = new Corners(Corner, Corner, Corner, Corner);
        painter.Fill(box, corners, theme.Role(isLit ? "accent" : "label"));
        if (!isLit) painter.Edge(box, corners, 2, theme.Role("line"));
        plate.Name.Draw(painter, box.Left + Plate.Margin, box.MidY, theme.Role(isLit ? "onAccent" : "title"));
        plate.Code.Draw(painter, box.Left + plate.CodeStart, box.MidY, theme.Role(isLit ? "onAccent" : "muted"));
    }
}
