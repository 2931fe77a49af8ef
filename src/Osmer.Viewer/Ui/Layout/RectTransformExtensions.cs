/*
 * Turns preset names into anchor and pivot points. The first nine AnchorPresets and all
 * PivotPresets run in the same reading order, and PointOf computes with their numbers, so
 * reordering either enum would move objects. With y pointing up, BottomRight is 8: x = 8 % 3 / 2 =
 * 1 and y = 1 - 2 / 2 = 0.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Sets anchors and pivots by their names.</summary>
public static class RectTransformExtensions
{
    /// <summary>
    /// BottomStretch and undefined values fall through to the present anchors, but the position is
    /// still set to the offsets.
    /// </summary>
    [Offered]
    public static void SetAnchor(this PanelRect source, AnchorPresets allign, float offsetX = 0f, float offsetY = 0f)
    {
        (Vector2 Min, Vector2 Max) anchors = allign switch
        {
            >= AnchorPresets.TopLeft and <= AnchorPresets.BottomRight => (PointOf((int)allign), PointOf((int)allign)),
            AnchorPresets.VertStretchLeft => (new(0f, 0f), new(0f, 1f)),
            AnchorPresets.VertStretchRight => (new(1f, 0f), new(1f, 1f)),
            AnchorPresets.VertStretchCenter => (new(0.5f, 0f), new(0.5f, 1f)),
            AnchorPresets.HorStretchTop => (new(0f, 1f), new(1f, 1f)),
            AnchorPresets.HorStretchMiddle => (new(0f, 0.5f), new(1f, 0.5f)),
            AnchorPresets.HorStretchBottom => (new(0f, 0f), new(1f, 0f)),
            AnchorPresets.StretchAll => (Vector2.Zero, Vector2.One),
            _ => (source.AnchorMin, source.AnchorMax),
        };
        source.SetAnchors(anchors.Min, anchors.Max);
        source.AnchoredPosition = new Vector2(offsetX, offsetY);
    }

    [Offered]
    public static void SetAnchorStretchAll(this PanelRect source, Vector2 offsetMin, Vector2 offsetMax)
    {
        // The anchors go first, because the offsets are measured from them.
        source.SetAnchors(Vector2.Zero, Vector2.One);
        source.OffsetMin = offsetMin;
        source.OffsetMax = offsetMax;
    }

    [Offered]
    public static void SetPivot(this PanelRect source, PivotPresets preset)
    {
        // An undefined number would give a point outside the rectangle, such as y = -0.5 for 9, so
        // it is ignored.
        if (Enum.IsDefined(preset)) source.Pivot = PointOf((int)preset);
    }

    /// <summary>One of the nine points of a rectangle, counted in reading order.</summary>
    private static Vector2 PointOf(int number) => new(number % 3 / 2f, 1f - number / 3 / 2f);
}
