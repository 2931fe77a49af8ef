/*
 * Enlarges a component by the scale from PublicTools about a pivot chosen by its anchor; Low_Left
 * isn't enlarged. For Top it then also sets the width of the second child by the screen's
 * proportions.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Fits the component to tall screens; in landscape nothing changes.</summary>
public sealed partial class UIGcomponentAgent
{
    private const float WideScreen = 0.6f;
    private const float TopWidthOnTallScreen = 550;
    private const float TopWidthOnWideScreen = 825;

    /// <summary>Draws a component larger on tall screens; the anchor is the point that stays.</summary>
    public static void SetGlobalScale(UiComponent gObject, AnchorPoint anchor)
    {
        if (anchor == AnchorPoint.Null) return;
        var scale = PublicTools.GetZuikResScale();
        var screen = ViewerContext.Current.World.Screen;
        if (anchor != AnchorPoint.Low_Left && (anchor != AnchorPoint.Top || scale != 1f)) gObject.Enlarge(scale, PivotOf(anchor));

        if (anchor != AnchorPoint.Top || gObject.ChildCount < 2) return;
        // The cast keeps the fraction. 1200 x 1920 gives 0.625 and so 825 whatever the scale; 1080
        // x 1920 gives 0.5625 and so 550, but only if the scale isn't 1.
        if ((float)screen.Width / screen.Height > WideScreen) gObject.GetChildAt(1).Width = TopWidthOnWideScreen;
        else if (scale != 1f) gObject.GetChildAt(1).Width = TopWidthOnTallScreen;
    }

    private static Vector2 PivotOf(AnchorPoint anchor) => anchor switch
    {
        AnchorPoint.Center => new Vector2(0.5f),
        AnchorPoint.UP_Right => Vector2.UnitX,
        AnchorPoint.Low_Right => Vector2.One,
        _ => Vector2.Zero,
    };
}
