/*
 * Gives a component its ground, edge and shadow, and lays out and scrolls its children. Setters go
 * through SetLook for what is only painted and through SetSized for what the layout depends on.
 * MeasureContent asks the layout that the flow selects how large the children are; ArrangeContent
 * later measures again for the final size if there is a scroller, tells it the result, and then
 * places the children. The scroller exists only after MakeScrollable, so code here must expect
 * null.
 */
using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

public partial class UiComponent
{
    private UiColour? fill;
    private UiColour? fillTo;
    private UiColour? edge;
    private float edgeWidth = 2f;
    private Corners corners;
    private bool hasShadow;
    private bool clips;
    private Flow flow;
    private float gap;
    private Sides padding;
    private Align align;
    private Align justify = Align.Start;
    private int columns;

    /// <summary>The ground of the component; without one it is a plain container.</summary>
    public UiColour? Fill
    {
        get => fill;
        set => SetLook(ref fill, value);
    }

    /// <summary>The colour that the ground turns into towards its lower edge.</summary>
    public UiColour? FillTo
    {
        get => fillTo;
        set => SetLook(ref fillTo, value);
    }

    /// <summary>The line along its edge.</summary>
    public UiColour? Edge
    {
        get => edge;
        set => SetLook(ref edge, value);
    }

    public float EdgeWidth
    {
        get => edgeWidth;
        set => SetLook(ref edgeWidth, value);
    }

    public Corners Corners
    {
        get => corners;
        set => SetLook(ref corners, value);
    }

    public bool HasShadow
    {
        get => hasShadow;
        set
        {
            SetLook(ref hasShadow, value);
            Note(Changes.Whole);
        }
    }

    /// <summary>Whether what reaches over the edges is cut off.</summary>
    public bool Clips
    {
        get => clips;
        set
        {
            SetLook(ref clips, value);
            Note(Changes.Whole);
        }
    }

    public Flow Flow
    {
        get => flow;
        set => SetSized(ref flow, value);
    }

    /// <summary>The room between two children.</summary>
    public float Gap
    {
        get => gap;
        set => SetSized(ref gap, value);
    }

    public Sides Padding
    {
        get => padding;
        set => SetSized(ref padding, value);
    }

    /// <summary>Where the children of a row or column stand across it.</summary>
    public Align Align
    {
        get => align;
        set => SetSized(ref align, value);
    }

    /// <summary>Where they stand along it when there is room left.</summary>
    public Align Justify
    {
        get => justify;
        set => SetSized(ref justify, value);
    }

    /// <summary>How many columns a grid has; 0: as many as fit.</summary>
    public int Columns
    {
        get => columns;
        set => SetSized(ref columns, value);
    }

    /// <summary>Moves the content when it is larger than the component; none when it doesn't scroll.</summary>
    public Scroller? Scroller { get; private set; }

    /// <summary>
    /// A scrolling component cuts off its content even when Clips is false, as the content is
    /// larger than the view.
    /// </summary>
    protected override bool ClipsContent => clips || Scroller is not null;

    /// <summary>
    /// A scroller alone isn't enough: while all the content fits, there is nothing to move and this
    /// stays false.
    /// </summary>
    protected override bool IsControl => Scroller is { CanMove: true };

    protected override bool IsSeen => fill is not null || edge is not null;

    /// <summary>
    /// Unlike IsSeen, an edge alone doesn't count here, but Blocks does, even without a fill.
    /// </summary>
    protected override bool IsGround => fill is not null || Blocks;

    protected override float Overhang => hasShadow ? Shadows.Reach + Shadows.Down : 0f;

    /// <summary>Lets the content scroll.</summary>
    public Scroller MakeScrollable(bool across, bool down)
    {
        // A second call keeps the scroller with its position and settings and changes only the
        // directions.
        Scroller ??= new Scroller(this);
        (Scroller.Across, Scroller.Down) = (across, down);
        // The directions decide whether children are measured with endless room, so earlier
        // measurements no longer hold.
        InvalidateLayout();
        return Scroller;
    }

    protected override void Draw(Painter painter)
    {
        var box = Box;
        // The order matters: the shadow lies beneath the ground, and the edge is painted last so
        // that the ground doesn't cover it.
        if (hasShadow) Shadows.Draw(painter.Canvas, box, corners.TopLeft, painter.Colour(painter.Theme.Role("shadow")));
        // The gradient needs both colours; FillTo without Fill paints nothing.
        if (fill is { } top && fillTo is { } bottom) painter.FillDown(box, top, bottom);
        else if (fill is { } ground) painter.Fill(box, corners, ground);
        if (edge is { } line) painter.Edge(box, corners, edgeWidth, line);
    }

    protected override void DrawAbove(Painter painter) => Scroller?.DrawBar(painter, ArrangedSize);

    protected override Vector2 MeasureContent(float roomAcross, float roomDown)
    {
        // Along a scrolling direction the children get endless room, so that they report their
        // full size instead of being squeezed into the view. Subtracting the padding leaves
        // infinity as it is.
        if (Scroller is { Across: true }) roomAcross = float.PositiveInfinity;
        if (Scroller is { Down: true }) roomDown = float.PositiveInfinity;
        var content = MeasureChildren(roomAcross - padding.Across, roomDown - padding.Down);
        return content + new Vector2(padding.Across, padding.Down);
    }

    protected override void ArrangeContent(float toWidth, float toHeight)
    {
        var room = new Vector2(toWidth, toHeight);
        if (Scroller is not null)
        {
            var content = MeasureChildren(
                Scroller.Across ? float.PositiveInfinity : toWidth - padding.Across,
                Scroller.Down ? float.PositiveInfinity : toHeight - padding.Down) + new Vector2(padding.Across, padding.Down);
            // The room is never smaller than the view, so short content can still be aligned or
            // stretched within it. In a view 300 high, content of 800 gives a room of 800 and 500
            // to scroll; content of 200 gives 300 and nothing to scroll.
            if (Scroller.Across) room.X = Math.Max(room.X, content.X);
            if (Scroller.Down) room.Y = Math.Max(room.Y, content.Y);
            Scroller.Measured(new Vector2(toWidth, toHeight), room);
        }

        // Padding wider than the component would make the room negative; it ends at zero.
        var inner = new Vector2(Math.Max(0f, room.X - padding.Across), Math.Max(0f, room.Y - padding.Down));
        switch (flow)
        {
            case Flow.Free:
                FreeLayout.Arrange(this, inner);
                break;
            case Flow.Grid:
                GridLayout.Arrange(this, inner);
                break;
            default:
                LineLayout.Arrange(this, inner);
                break;
        }

        // Gets the room with the padding included, unlike the flow layouts above.
        FreeLayout.ArrangeFree(this, room);
        // Must come last: a tie compares its sibling's place and size with those it saw before, so
        // the siblings have to be arranged by now.
        Relations.Apply(this);
    }

    private Vector2 MeasureChildren(float roomAcross, float roomDown) => flow switch
    {
        Flow.Free => FreeLayout.Measure(this, roomAcross, roomDown),
        Flow.Grid => GridLayout.Measure(this, roomAcross),
        _ => LineLayout.Measure(this, roomAcross, roomDown),
    };

    private void ClipTo(SKCanvas canvas)
    {
        var box = new SKRect(0f, 0f, ArrangedSize.X, ArrangedSize.Y);
        if (corners.IsSquare)
        {
            canvas.ClipRect(box);
            return;
        }

        // Skia takes the radii clockwise from the top left, each as a pair for across and down.
        // The last argument of ClipRoundRect smooths the rounded edge.
        using var shape = new SKRoundRect();
        shape.SetRectRadii(box, [
            new(corners.TopLeft, corners.TopLeft), new(corners.TopRight, corners.TopRight),
            new(corners.BottomRight, corners.BottomRight), new(corners.BottomLeft, corners.BottomLeft)]);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, true);
    }

    private void CopyScroller()
    {
        if (Scroller is not { } template) return;
        // A scroller is bound to its owner when it is made. Without clearing the property,
        // MakeScrollable would keep the present one; this way a new one belongs to this component
        // and takes over the settings, but not the position.
        Scroller = null;
        MakeScrollable(template.Across, template.Down).TakeOver(template);
    }

    private void SetLook<T>(ref T field, T value)
    {
        // An equal value ends here, so setting the same look again notes no change.
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Note(Changes.Look);
    }
}
