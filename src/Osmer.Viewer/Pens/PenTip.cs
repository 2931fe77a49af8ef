using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Pens;

/// <summary>A choice among the six colours and the three widths, and what it means for each kind of pen.</summary>
public readonly record struct PenTip(int ColorIndex = 0, int thicknessIndex = 0)
{
    private static readonly float[] weighness = [0.005f, 0.009f, 0.015f];
    private static readonly float[] BrushRadii = [0.05f, 0.07f, 0.11f];

    public Colour Colour => BrushColours.All[ColorIndex];

    /// <summary>Of flat strokes and the trail, as a share of the window's height.</summary>
    public float Width => weighness[thicknessIndex];

    /// <summary>Of the 3D pen.</summary>
    public float BrushRadius => BrushRadii[thicknessIndex];

    /// <summary>The one with which a stroke of this colour was drawn.</summary>
    /// <param name="colour">Of the stroke.</param>
    /// <param name="difference">How far the width of a tip is from that of the stroke.</param>
    public static PenTip Find(Colour colour, Func<PenTip, float> difference)
    {
        var index = Math.Max(0, BrushColours.All.ToList().IndexOf(colour));
        return Enumerable.Range(0, weighness.Length).Select(width => new PenTip(index, width)).MinBy(difference);
    }

    /// <summary>An index without a colour changes nothing.</summary>
    public PenTip WithColour(int index) => index >= 0 && index < BrushColours.All.Count ? this with { ColorIndex = index } : this;

    /// <summary>An index without a width changes nothing.</summary>
    public PenTip WithThickness(int index) => index >= 0 && index < weighness.Length ? this with { thicknessIndex = index } : this;
}
