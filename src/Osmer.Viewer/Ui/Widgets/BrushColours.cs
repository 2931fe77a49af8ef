using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The colours of the pens, which a brush button shows too.</summary>
public static class BrushColours
{
    public static IReadOnlyList<Colour> All => Design.Pens;

    /// <summary>An index without a colour changes nothing.</summary>
    public static void Tint(UiButton brush, int index)
    {
        if (index >= 0 && index < All.Count && brush.GetChild<UiImage>("BG2") is { } paint) paint.Colour = All[index];
    }
}
