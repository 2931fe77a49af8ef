using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The colours of the pens, which a brush button shows too.</summary>
public static class BrushColours
{
    public static IReadOnlyList<Colour> All { get; } = [.. ((string[])["FF4342", "FEC404", "03C360", "0FAFFF", "9664F1", "B3B3B3"]).Select(Colour.FromHex)];

    /// <summary>An index without a colour changes nothing.</summary>
    public static void Tint(UiButton brush, int index)
    {
        if (index >= 0 && index < All.Count && brush.GetChild<UiImage>("BG2") is { } paint) paint.Colour = All[index];
    }
}
