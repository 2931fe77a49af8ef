/*
 * Paints a box in its fill colour and, when an edge colour is set, a line round it with the same
 * corners. Each setter only asks for a new look, as nothing here measures a size.
 */
namespace Osmer.Ui;

/// <summary>A rectangle with a ground, an edge and corners of its own radii.</summary>
public class UiShape : UiObject
{
    private UiColour fill = UiColour.Role(19);
    private UiColour? edge;
    private float edgeWidth = 2f;
    private Corners corners;

    public UiColour Fill
    {
        get => fill;
        set => Set(ref fill, value, Changes.Look);
    }

    public UiColour? Edge
    {
        get => edge;
        set
        {
            if (edge == value) return;
            edge = value;
            Redraw();
        }
    }

    public float EdgeWidth
    {
        get => edgeWidth;
        set => Set(ref edgeWidth, value, Changes.Look);
    }

    public Corners Corners
    {
        get => corners;
        set => Set(ref corners, value, Changes.Look);
    }

    internal override UiColour? MainColour
    {
        get => fill;
        // A shape has a fill at all times, so null leaves the present one.
        set => Fill = value ?? fill;
    }

    protected override bool IsGround => true;

    protected override void Draw(Painter painter)
    {
        var box = Box;
        painter.Fill(box, corners, fill);
        // Comes after the fill, which would otherwise paint over the edge's inner part.
        if (edge is { } line) painter.Edge(box, corners, edgeWidth, line);
    }
}
