using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Fits a rectangle that was drawn for the design's size to the screen, once. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class RightMenuAdapter : Component
{
    private bool isAdapter;

    /// <summary>Its own when there is none.</summary>
    public PanelRect? rectTransform { get; set; }

    public LayoutGroupType curLayoutType { get; set; }

    public Rect getNewRectforExpand(Rect old)
    {
        var (upright, wide) = (UiSystem.PortraitSize, UiSystem.LandscapeSize);
        var screen = new Vector2(World.Screen.Width > 0 ? World.Screen.Width : upright.X, World.Screen.Height > 0 ? World.Screen.Height : upright.Y);
        var scale = screen / (UIManager.IsHorizontal ? wide : upright);
        var (offset, factor) = (UIManager.IsHorizontal, scale.Y > scale.X) switch
        {
            (true, true) => (new Vector2(0, (int)((screen.Y - wide.Y * scale.X) / 2)), 1f),
            (true, false) => (new Vector2((int)((screen.X - wide.X * scale.Y) / 2), 0), scale.X / scale.Y),
            (false, var isTall) => (Vector2.Zero, isTall ? scale.Y / scale.X : 1f),
        };
        return new Rect(offset.X + factor * old.X, offset.Y + factor * old.Y, factor * old.Width, factor * old.Height);
    }

    protected override void OnEnabled()
    {
        if (isAdapter) return;
        isAdapter = true;
        var rect = rectTransform ?? PanelRect.Of(Entity);
        // A grid's cells are as large as what stands in them.
        if (curLayoutType == LayoutGroupType.GridLayoutGroup && rect.Node is UiComponent { Flow: Flow.Grid } grid)
            foreach (var cell in grid.Children) cell.Size = Adapt(Vector2.Zero, cell.Size).Size;
        (rect.AnchoredPosition, rect.SizeDelta) = Adapt(rect.AnchoredPosition, rect.SizeDelta);
    }

    private (Vector2 Place, Vector2 Size) Adapt(Vector2 place, Vector2 size)
    {
        var fitted = getNewRectforExpand(new Rect(place.X, place.Y, size.X, size.Y));
        return (new(fitted.X, fitted.Y), new(fitted.Width, fitted.Height));
    }
}
