using System.Numerics;

namespace Osmer.Marks;

/// <summary>Labels stand, and are stored, in pixels from the bottom left; here these become the interface's units, and back.</summary>
internal static class LabelSpace
{
    private const float LeftAllowance = 33;

    private static readonly Vector2 Reference = new(2048, 1536);

    /// <summary>What counts for places and ranges; the box that is seen is smaller.</summary>
    private static readonly Vector2 Rectangle = new(516, 172);

    public static Vector2 Screen => ViewerContext.Current.World.Screen.Size;

    public static Vector2 ToUnits(Vector2 pixels) => UIManager.Ui.PageFromScreen(pixels);

    public static Vector2 ToPixels(Vector2 point) => UIManager.Ui.ScreenFromPage(point);

    /// <summary>Where a point of the world is seen.</summary>
    public static Vector2 Project(Vector3 point) => Camera.Main(ViewerContext.Current.World)?.WorldToScreen(point).AsVector2() ?? default;

    /// <summary>The nearest place at which a box stays on the screen.</summary>
    public static Vector2 Clamp(Vector2 place, LabelType kind)
    {
        var (top, bottom, right) = kind switch
        {
            LabelType.ShowLabelTypeOne => (43, 28, 33),
            LabelType.ShowLabelTypeTwo => (43, 43, 33),
            LabelType.ShowLabelTypeThree => (43, 13, 33),
            _ => (23, 43, 13),
        };
        var (scale, ui) = (Screen / Reference, UIManager.Ui);
        var free = ui.ToScreen(ui.Room.Safe);
        return Vector2.Clamp(
            place,
            new Vector2(free.X, free.Y) + (Rectangle / 2 - new Vector2(LeftAllowance, bottom)) * scale,
            new Vector2(free.Right, free.Top) - (Rectangle / 2 - new Vector2(right, top)) * scale);
    }
}
