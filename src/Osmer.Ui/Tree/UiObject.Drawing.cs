using System.Numerics;
using SkiaSharp;

namespace Osmer.Ui;

public abstract partial class UiObject
{
    /// <summary>How strongly a disabled control is drawn.</summary>
    public const float DisabledAlpha = 0.35f;

    /// <summary>Anything thinner is a line at the edge.</summary>
    private const float ThinnestGround = 8f;

    private Changes changes = Changes.Place;
    private Sides behindBars;

    internal bool HasChanged => changes != Changes.None;

    /// <summary>From the object's own units to pixels from the picture's top left.</summary>
    internal Matrix3x2 ToPixels { get; private set; } = Matrix3x2.Identity;

    /// <summary>The pixels that the object and all below it cover since they were drawn last.</summary>
    internal SKRectI Covered { get; private set; }

    /// <summary>Whether the object is a ground: one that reaches the end of the free room goes on behind the bars of the device.</summary>
    protected virtual bool IsGround => false;

    /// <summary>The object's box, with what it covers behind the bars of the device.</summary>
    protected SKRect Box => new(0f, -behindBars.Top, width, height + behindBars.Bottom);

    /// <summary>How far the object draws beyond its edges.</summary>
    protected virtual float Overhang => 0f;

    /// <summary>Whether nothing below the object is drawn outside of it.</summary>
    protected virtual bool ClipsContent => false;

    /// <summary>The state that the colours of the object and all below it show; none: that of the control around.</summary>
    protected virtual ColourState? OwnState => null;

    private float DrawnAlpha => (enabled && !greyed) || OwnState == ColourState.Disabled ? alpha : Math.Min(alpha, DisabledAlpha);

    /// <summary>Has the object drawn again.</summary>
    public void Redraw() => Note(Changes.Look);

    /// <summary>Turns a point of the object's own into design units of the whole interface.</summary>
    public Vector2 ToRoot(Vector2 point)
    {
        Ui?.Update();
        return Vector2.Transform(point, ToPixels) / (Ui?.Scale ?? 1f);
    }

    public Vector2 FromRoot(Vector2 point)
    {
        Ui?.Update();
        return Matrix3x2.Invert(ToPixels, out var back) ? Vector2.Transform(point * (Ui?.Scale ?? 1f), back) : Vector2.Zero;
    }

    internal void Note(Changes change)
    {
        changes |= change;
        for (var node = Parent; node is not null && (node.changes & Changes.Below) == 0; node = node.Parent) node.changes |= Changes.Below;
    }

    /// <summary>Finds out where everything stands now, and which pixels have to be drawn again because of it.</summary>
    internal void Refresh(in Matrix3x2 above, bool moved, DirtyRegion? dirty)
    {
        if (!visible && !lingers)
        {
            dirty?.Add(Covered);
            Covered = SKRectI.Empty;
            changes |= Changes.Place;
            return;
        }

        moved |= (changes & Changes.Place) != 0;
        if (!moved && changes == Changes.None) return;
        var whole = moved || (changes & Changes.Whole) != 0;
        if (whole) dirty?.Add(Covered);
        if (moved)
        {
            ToPixels = OwnMatrix() * above;
            behindBars = IsGround && height >= ThinnestGround && Ui is { } ui && ui.Room.Bars != default ? FindReach(ui) : default;
        }

        var own = PixelsOf(Overhang);
        if (!whole && (changes & Changes.Look) != 0) dirty?.Add(own);
        changes = Changes.None;
        Covered = RefreshBelow(own, moved, whole ? null : dirty);
        if (whole) dirty?.Add(Covered);
    }

    /// <summary>Refreshes the children, and tells the pixels that they and the object cover.</summary>
    private protected virtual SKRectI RefreshBelow(SKRectI own, bool moved, DirtyRegion? dirty) => own;

    internal void Paint(Painter painter, SKRectI part)
    {
        if ((!visible && !lingers) || !Covered.IntersectsWith(part)) return;
        var strength = DrawnAlpha;
        if (strength <= 0f) return;
        var canvas = painter.Canvas;
        var (state, alphaAbove) = (painter.State, painter.Alpha);
        painter.State = OwnState ?? state;
        var isGroup = strength < 1f && this is UiComponent { ChildCount: > 0 };
        if (isGroup)
        {
            canvas.ResetMatrix();
            using var fade = new SKPaint { Color = SKColors.White.WithAlpha((byte)(strength * 255f + 0.5f)) };
            canvas.SaveLayer(SKRect.Create(Covered.Left, Covered.Top, Covered.Width, Covered.Height), fade);
        }
        else
        {
            painter.Alpha *= strength;
        }

        SetMatrix(canvas);
        Draw(painter);
        PaintBelow(painter, part);
        SetMatrix(canvas);
        DrawAbove(painter);
        if (isGroup) canvas.Restore();
        (painter.State, painter.Alpha) = (state, alphaAbove);
    }

    private protected virtual void PaintBelow(Painter painter, SKRectI part)
    {
    }

    /// <summary>Draws the object itself, in its own units.</summary>
    protected virtual void Draw(Painter painter)
    {
    }

    /// <summary>Draws what lies over the children.</summary>
    protected virtual void DrawAbove(Painter painter)
    {
    }

    private protected void SetMatrix(SKCanvas canvas) =>
        canvas.SetMatrix(new SKMatrix(ToPixels.M11, ToPixels.M21, ToPixels.M31, ToPixels.M12, ToPixels.M22, ToPixels.M32, 0f, 0f, 1f));

    private protected SKRectI PixelsOf(float overhang)
    {
        var topLeft = new Vector2(-overhang, Box.Top - overhang);
        var bottomRight = new Vector2(width + overhang, Box.Bottom + overhang);
        var a = Vector2.Transform(topLeft, ToPixels);
        var b = Vector2.Transform(bottomRight, ToPixels);
        var low = Vector2.Min(a, b);
        var high = Vector2.Max(a, b);
        if (ToPixels.M12 != 0f || ToPixels.M21 != 0f)
        {
            var c = Vector2.Transform(new Vector2(topLeft.X, bottomRight.Y), ToPixels);
            var d = Vector2.Transform(new Vector2(bottomRight.X, topLeft.Y), ToPixels);
            low = Vector2.Min(low, Vector2.Min(c, d));
            high = Vector2.Max(high, Vector2.Max(c, d));
        }

        // One pixel more: soft edges reach into the next one.
        return new SKRectI((int)MathF.Floor(low.X) - 1, (int)MathF.Floor(low.Y) - 1, (int)MathF.Ceiling(high.X) + 1, (int)MathF.Ceiling(high.Y) + 1);
    }

    /// <summary>How far a ground must go on, in its own units, to reach the edge of the window.</summary>
    private Sides FindReach(UiSystem ui)
    {
        if (ToPixels.M12 != 0f || ToPixels.M21 != 0f || ToPixels.M22 <= 0f) return default;
        var room = ui.Room.Safe;
        var start = Vector2.Transform(Vector2.Zero, ToPixels).Y / ui.Scale;
        var end = Vector2.Transform(new Vector2(0f, height), ToPixels).Y / ui.Scale;
        if (end <= room.Y || start >= room.Top) return default;
        var scale = ui.Scale / ToPixels.M22;
        return new Sides(0f, start <= room.Y + 1f ? Math.Max(0f, start * scale) : 0f, 0f, end >= room.Top - 1f ? Math.Max(0f, (ui.Size.Y - end) * scale) : 0f);
    }

    private Matrix3x2 OwnMatrix()
    {
        if (rotation == 0f && scale == Vector2.One) return Matrix3x2.CreateTranslation(x + shift.X, y + shift.Y);
        var centre = new Vector2(width, height) * pivot;
        return Matrix3x2.CreateTranslation(-centre)
            * Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateRotation(rotation * MathF.PI / 180f)
            * Matrix3x2.CreateTranslation(centre + shift + new Vector2(x, y));
    }

    private void ForgetDrawing()
    {
        changes = Changes.Place;
        Covered = SKRectI.Empty;
    }
}
