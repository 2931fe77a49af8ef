using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Fits the component to tall screens and to the bars of the device; in landscape nothing changes.</summary>
public sealed partial class UIGcomponentAgent
{
    private const float WideScreen = 0.6f;
    private const float TopWidthOnTallScreen = 550;
    private const float TopWidthOnWideScreen = 825;

    public void SetTopAdapter(string relationComName)
    {
        if (!IsHorizontal && FindChild(relationComName) is { } child) SetTopAdapter(child);
    }

    /// <summary>Moves a child out from under the status bar.</summary>
    public void SetTopAdapter(UiObject relationCom)
    {
        if (!IsHorizontal) TopAdapter.Insert(TargetPanel, relationCom);
    }

    /// <summary>Lets a ground reach up behind the status bar.</summary>
    public void SetTopExtend(string targetComName) => Extend(targetComName, TopAdapter.GetHeight());

    public void SetBottomExtend(string targetComName) => Extend(targetComName, UIManager.BottomKeyBoardBarHeight);

    /// <summary>Ends the component above the bar at the bottom.</summary>
    public void SetBottomAdapter()
    {
        if (!IsHorizontal) TargetPanel.Inset(0, UIManager.BottomKeyBoardBarHeight);
    }

    /// <summary>The same, but for a ground that goes on behind the bar.</summary>
    public void SetBottomAdapter(string targetComName)
    {
        SetBottomExtend(targetComName);
        SetBottomAdapter();
    }

    /// <summary>Draws a component larger on tall screens; the anchor is the point that stays.</summary>
    public static void SetGlobalScale(UiComponent gObject, AnchorPoint anchor)
    {
        if (anchor == AnchorPoint.Null) return;
        var scale = PublicTools.GetZuikResScale();
        var screen = ViewerContext.Current.World.Screen;
        if (anchor != AnchorPoint.Low_Left && (anchor != AnchorPoint.Top || scale != 1f)) gObject.Enlarge(scale, PivotOf(anchor));

        if (anchor != AnchorPoint.Top || gObject.ChildCount < 2) return;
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

    private void Extend(string name, float height)
    {
        if (!IsHorizontal && FindChild(name) is { } child) child.Height += height;
    }

    private UiObject? FindChild(string name)
    {
        var child = TargetPanel.GetChild(name);
        if (child is null) EngineLog.Error("not found GObject " + name);
        return child;
    }
}
