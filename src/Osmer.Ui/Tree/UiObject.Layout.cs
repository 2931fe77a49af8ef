using System.Numerics;

namespace Osmer.Ui;

public abstract partial class UiObject
{
    private const int MostPasses = 5;

    private Place across = new();
    private Place down = new();
    private Vector2 measuredFor = new(float.NaN);
    private Vector2 measured;
    private bool mustArrange = true;
    private float x;
    private float y;
    private float width;
    private float height;
    private float grow;
    private bool isFree;
    private Align? alignSelf;
    private float? wideWidth;
    private Vector2 least;
    private Vector2 most = new(float.PositiveInfinity);

    public float X
    {
        get => Current(ref x);
        set => Across = Place.At(value, Across.IsStretched ? Width : Across.Length);
    }

    public float Y
    {
        get => Current(ref y);
        set => Down = Place.At(value, Down.IsStretched ? Height : Down.Length);
    }

    /// <summary>The width as it is now; setting it fixes it.</summary>
    public float Width
    {
        get => Current(ref width);
        set => Across = Across.IsStretched ? Place.At(X, value) : Across with { Length = value };
    }

    public float Height
    {
        get => Current(ref height);
        set => Down = Down.IsStretched ? Place.At(Y, value) : Down with { Length = value };
    }

    public Vector2 Position
    {
        get => new(X, Y);
        set => (X, Y) = (value.X, value.Y);
    }

    public Vector2 Size
    {
        get => new(Width, Height);
        set => (Width, Height) = (value.X, value.Y);
    }

    /// <summary>The size that the object takes when it has all the room; known also while it is hidden.</summary>
    public Vector2 WantedSize => Measure(float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>The size as it was arranged last; for drawing, which comes after the layout.</summary>
    protected Vector2 ArrangedSize => new(width, height);

    /// <summary>How much of the room left in a row or column the object takes, against its siblings.</summary>
    public float Grow
    {
        get => grow;
        set => SetSized(ref grow, value);
    }

    /// <summary>Tells its own place even in a row or column: a ground behind the others, a badge over them.</summary>
    public bool IsFree
    {
        get => isFree;
        set => SetSized(ref isFree, value);
    }

    /// <summary>Whether the object stands in line with its siblings.</summary>
    internal bool IsInLine => visible && !isFree;

    /// <summary>Where the object stands across its row or column, when not as its siblings do.</summary>
    public Align? AlignSelf
    {
        get => alignSelf;
        set => SetSized(ref alignSelf, value);
    }

    public Vector2 LeastSize
    {
        get => least;
        set => SetSized(ref least, value);
    }

    public Vector2 MostSize
    {
        get => most;
        set => SetSized(ref most, value);
    }

    /// <summary>Whether anybody has told the object its place or size.</summary>
    internal bool HasPlace => across != new Place() || down != new Place();

    internal Place Across
    {
        get => across;
        set => SetSized(ref across, value);
    }

    internal Place Down
    {
        get => down;
        set => SetSized(ref down, value);
    }

    /// <summary>Sets the distances from the parent's edges; the object stretches between them.</summary>
    public void Stretch(float left = 0f, float top = 0f, float right = 0f, float bottom = 0f)
    {
        Across = Place.Between(left, right);
        Down = Place.Between(top, bottom);
    }

    /// <summary>Keeps the object this much further from the upper and the lower edge; one that isn't stretched moves down and loses height.</summary>
    public void Inset(float top, float bottom) => Down = Down.Inset(top, bottom);

    /// <summary>Draws a stretched object larger about one of its points, and lets it still end where its parent does.</summary>
    public void Enlarge(float by, Vector2 about)
    {
        (Pivot, Scale) = (about, new Vector2(by));
        Across = Across.Drawn(by, about.X);
        Down = Down.Drawn(by, about.Y);
    }

    /// <summary>The width in a very wide interface, when another one than usual.</summary>
    public float? WideWidth
    {
        get => wideWidth;
        set => SetSized(ref wideWidth, value);
    }

    internal List<Tie>? Ties { get; private set; }

    /// <summary>Lets the object follow its parent or a sibling, from where both stand now.</summary>
    public void AddRelation(UiObject target, RelationKind kind)
    {
        if (target == Parent) Relations.TieToParent(this, kind);
        else (Ties ??= []).Add(new Tie(target, kind));
    }

    /// <summary>Measures the object anew before its place or size is read or drawn.</summary>
    internal void InvalidateLayout()
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            node.measuredFor = new Vector2(float.NaN);
            node.mustArrange = true;
        }
    }

    /// <summary>The size that the object wants when there is so much room.</summary>
    internal Vector2 Measure(float roomAcross, float roomDown)
    {
        var room = new Vector2(roomAcross, roomDown);
        if (measuredFor == room) return measured;
        var size = new Vector2(wideWidth is { } wide && Ui is { IsWide: true } ? wide : across.FixedLength, down.FixedLength);
        if (float.IsNaN(size.X) || float.IsNaN(size.Y))
        {
            var content = MeasureContent(
                float.IsNaN(size.X) ? Math.Min(roomAcross, most.X) : size.X,
                float.IsNaN(size.Y) ? Math.Min(roomDown, most.Y) : size.Y);
            if (float.IsNaN(size.X)) size.X = content.X;
            if (float.IsNaN(size.Y)) size.Y = content.Y;
        }

        measuredFor = room;
        return measured = Vector2.Clamp(size, least, most);
    }

    /// <summary>Puts the object where its parent wants it.</summary>
    internal void Arrange(float toX, float toY, float toWidth, float toHeight)
    {
        if (toX != x || toY != y || toWidth != width || toHeight != height)
        {
            var resized = toWidth != width || toHeight != height;
            (x, y, width, height) = (toX, toY, toWidth, toHeight);
            Note(Changes.Place);
            mustArrange |= resized;
            if (resized) OnResized();
        }

        if (!mustArrange) return;
        mustArrange = false;
        ArrangeContent(width, height);
    }

    /// <summary>Brings the whole tree that the object belongs to in order, when something has changed.</summary>
    internal void UpdateLayout()
    {
        var top = this;
        while (top.Parent is not null) top = top.Parent;
        if (!top.mustArrange) return;
        // Again when an object that follows another one has moved because of it, but not for ever.
        for (var i = 0; i < MostPasses && top.mustArrange; i++)
        {
            var size = top.Measure(float.PositiveInfinity, float.PositiveInfinity);
            top.Arrange(top.across.StartIn(0f, size.X), top.down.StartIn(0f, size.Y), size.X, size.Y);
        }
    }

    protected virtual Vector2 MeasureContent(float roomAcross, float roomDown) => Vector2.Zero;

    protected virtual void ArrangeContent(float toWidth, float toHeight)
    {
    }

    protected virtual void OnResized()
    {
    }

    private float Current(ref float value)
    {
        UpdateLayout();
        return value;
    }
}
