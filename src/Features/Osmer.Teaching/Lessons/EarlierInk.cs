using System.Numerics;
using System.Runtime.InteropServices;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>The strokes that are there when a recording begins: a lesson has them as steps that draw them at once.</summary>
internal static class EarlierInk
{
    /// <summary>A hundredth of a millimetre.</summary>
    private const int Decimals = 5;

    public static IEnumerable<RecordItem> Steps(ScreenInfo screen)
    {
        foreach (var stroke in PenInk.Current.Sheet.Strokes.Where(stroke => stroke is { IsShown: true, Points.Count: > 0 }))
        {
            List<string?> points = [.. stroke.Points.Select(point => HandSteps.Text(new Vector3(point * screen.InkHeight + screen.Size / 2, 0)))];
            var begin = Begin(PenTip.Find(stroke.Colour, tip => MathF.Abs(tip.Width - stroke.Width)));
            begin.pos = points[0];
            yield return begin;
            foreach (var point in points) yield return new() { type = ActionType.PrintInDrawing, pos = point };
            yield return new() { type = ActionType.PrintEndDraw, pos = points[^1] };
        }

        foreach (var pieces in PenInk.Ribbons.SelectMany(ribbons => ribbons.Strokes).Select(stroke => stroke.meshList))
        {
            var begin = Begin(PenTip.Find(pieces[0].Colour, tip => MathF.Abs(tip.BrushRadius - pieces[0].BrushRadius)));
            (begin.onBody, begin.ribbon) = ("1", Json.Write(pieces.Where(piece => piece.Rungs.Count > 1).Select(piece => Numbers([.. piece.Rungs]))));
            yield return begin;
        }
    }

    /// <summary>The pieces of a stroke on the body, out of such a step.</summary>
    /// <param name="ribbon">What the step says.</param>
    /// <param name="change">How the body has changed since.</param>
    public static IEnumerable<IEnumerable<RibbonRung>> Pieces(string ribbon, BodyChange change) => (Json.Read<float[][]>(ribbon) ?? [])
        .Select(numbers => MemoryMarshal.Cast<float, RibbonRung>(numbers).ToArray().Select(rung => rung with { Middle = rung.Middle + change.At(rung.Middle) }));

    private static float[] Numbers(RibbonRung[] rungs) => Array.ConvertAll(MemoryMarshal.Cast<RibbonRung, float>(rungs).ToArray(), number => MathF.Round(number, Decimals));

    private static RecordItem Begin(PenTip tip) => new() { type = ActionType.PrintBeginDraw, colour = $"{tip.ColorIndex}", width = $"{tip.thicknessIndex}" };
}
