using System.Numerics;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Moves the content of a component that is too small for it: by finger, wheel, and code.</summary>
public sealed class Scroller
{
    private const float BarWidth = 6f;
    private const float BarInset = 4f;
    private const float LeastBar = 48f;
    private const float Friction = 4f;
    private const float SlowestGlide = 20f;

    private static readonly float MoveSeconds = Design.Seconds("move");

    private readonly UiComponent owner;
    private Vector2 position;
    private Vector2 glide;
    private Vector2 target;
    private float targetShare = 1f;
    private Vector2 start;

    /// <summary>Where the content stood before the window took another size, as long as nothing has moved it since.</summary>
    private (Vector2 View, Vector2 Content, Vector2 Position)? earlier;

    internal Scroller(UiComponent owner) => this.owner = owner;

    public bool Across { get; internal set; }

    public bool Down { get; internal set; }

    /// <summary>How far the content fades out at an edge behind which there is more.</summary>
    public float Fade { get; set; }

    /// <summary>Whether a thin bar shows where one is.</summary>
    public bool HasBar { get; set; } = true;

    /// <summary>Whether fingers and the mouse move the content.</summary>
    public bool TakesDrags { get; set; } = true;

    public bool TakesWheel { get; set; } = true;

    /// <summary>Stops only at whole pages, each as large as the component.</summary>
    public bool IsPaged { get; set; }

    public Vector2 ViewSize { get; private set; }

    public Vector2 ContentSize { get; private set; }

    public Vector2 Furthest => Vector2.Max(Vector2.Zero, ContentSize - ViewSize);

    public bool CanMove => (Across && Furthest.X > 0.5f) || (Down && Furthest.Y > 0.5f);

    /// <summary>How far the content is moved, in design units.</summary>
    public Vector2 Position
    {
        get => position;
        set
        {
            owner.UpdateLayout();
            Stop();
            MoveTo(value);
        }
    }

    /// <summary>The position down the content, from 0 to 1.</summary>
    public float PercentDown
    {
        get
        {
            owner.UpdateLayout();
            return Furthest.Y <= 0f ? 0f : position.Y / Furthest.Y;
        }

        set
        {
            owner.UpdateLayout();
            Position = new Vector2(position.X, Furthest.Y * Math.Clamp(value, 0f, 1f));
        }
    }

    public float PercentAcross
    {
        get
        {
            owner.UpdateLayout();
            return Furthest.X <= 0f ? 0f : position.X / Furthest.X;
        }

        set
        {
            owner.UpdateLayout();
            Position = new Vector2(Furthest.X * Math.Clamp(value, 0f, 1f), position.Y);
        }
    }

    /// <summary>The page on show, counted along the direction that scrolls.</summary>
    public int Page
    {
        get
        {
            var length = Across ? ViewSize.X : ViewSize.Y;
            return length <= 0f ? 0 : (int)MathF.Round((Across ? position.X : position.Y) / length);
        }

        set => GlideTo(Across ? new Vector2(value * ViewSize.X, 0f) : new Vector2(0f, value * ViewSize.Y));
    }

    public int PageCount
    {
        get
        {
            owner.UpdateLayout();
            var (content, view) = Across ? (ContentSize.X, ViewSize.X) : (ContentSize.Y, ViewSize.Y);
            return view <= 0f ? 1 : Math.Max(1, (int)MathF.Ceiling(content / view - 0.01f));
        }
    }

    /// <summary>Stays at the end when the content grows, as a chain whose last link matters most.</summary>
    public bool KeepsEnd { get; set; }

    internal bool IsMoving => glide != Vector2.Zero || targetShare < 1f;

    /// <summary>Moves so that a child can be seen, no further than needed.</summary>
    public void Show(UiObject child, bool animated = false)
    {
        owner.UpdateLayout();
        var place = child.Position;
        for (var node = child.Parent; node is not null && node != owner; node = node.Parent) place += node.Position;
        Show(place, child.Size, animated);
    }

    internal void Show(Vector2 place, Vector2 size, bool animated)
    {
        // What is shown shall not stand where the content fades.
        var faded = new Vector2(Across ? Fade : 0f, Down ? Fade : 0f);
        if (size.X + 2f * faded.X <= ViewSize.X && size.Y + 2f * faded.Y <= ViewSize.Y) (place, size) = (place - faded, size + 2f * faded);
        var to = Vector2.Min(position, place);
        to = Vector2.Max(to, place + size - ViewSize);
        // An object larger than the view is shown from its start.
        to = new Vector2(size.X > ViewSize.X ? place.X : to.X, size.Y > ViewSize.Y ? place.Y : to.Y);
        if (animated) GlideTo(to);
        else Position = to;
    }

    public void GlideTo(Vector2 to)
    {
        (start, target, targetShare, glide) = (position, Clamp(to), 0f, Vector2.Zero);
        owner.Ui?.Animate(this);
    }

    internal void Measured(Vector2 view, Vector2 content)
    {
        var (grew, before) = (ContentSize != content || ViewSize != view, position);
        if (ViewSize != view) earlier ??= (ViewSize, ContentSize, position);
        if (grew && earlier is { } known && (known.View, known.Content) == (view, content)) position = known.Position;
        (ViewSize, ContentSize) = (view, content);
        position = Clamp(KeepsEnd && grew ? Furthest : position);
        // The bar and the fades tell how much there is. Where the content has become too short, it moves.
        if (position != before) owner.Note(Changes.Place);
        else if (grew) owner.Redraw();
    }

    internal void Drag(Vector2 movement)
    {
        targetShare = 1f;
        glide = Vector2.Zero;
        MoveTo(position - movement);
    }

    /// <summary>The finger has left with a speed in units a second.</summary>
    internal void Release(Vector2 speed)
    {
        if (IsPaged)
        {
            var length = Across ? ViewSize.X : ViewSize.Y;
            var along = Across ? position.X : position.Y;
            var push = Across ? -speed.X : -speed.Y;
            Page = (int)MathF.Round((along + Math.Clamp(push * 0.2f, -length * 0.5f, length * 0.5f)) / Math.Max(1f, length));
            return;
        }

        glide = -speed;
        owner.Ui?.Animate(this);
    }

    internal void Stop()
    {
        glide = Vector2.Zero;
        targetShare = 1f;
    }

    internal void Advance(float seconds)
    {
        if (targetShare < 1f)
        {
            targetShare = Math.Min(1f, targetShare + seconds / MoveSeconds);
            var left = 1f - targetShare;
            MoveTo(Vector2.Lerp(start, target, 1f - left * left * left));
            return;
        }

        if (glide == Vector2.Zero) return;
        var before = position;
        MoveTo(position + glide * seconds);
        glide *= MathF.Exp(-Friction * seconds);
        if (position == before || glide.Length() < SlowestGlide) glide = Vector2.Zero;
    }

    internal void TakeOver(Scroller template) => (Fade, HasBar, IsPaged, TakesDrags, TakesWheel, KeepsEnd) =
        (template.Fade, template.HasBar, template.IsPaged, template.TakesDrags, template.TakesWheel, template.KeepsEnd);

    internal void DrawBar(Painter painter, Vector2 size)
    {
        if (!HasBar || !CanMove) return;
        var colour = painter.Theme.Role("outline");
        if (Down && Furthest.Y > 0.5f)
        {
            var length = Math.Max(LeastBar, size.Y * size.Y / ContentSize.Y) - BarInset * 2f;
            var top = BarInset + (size.Y - length - BarInset * 2f) * position.Y / Furthest.Y;
            painter.Fill(SKRect.Create(size.X - BarWidth - BarInset, top, BarWidth, length), new Corners(BarWidth / 2f), colour);
        }
    }

    /// <summary>Fades the content at the edges behind which there is more.</summary>
    internal void DrawFades(Painter painter, Vector2 size)
    {
        if (Down)
        {
            if (position.Y > 0.5f) DrawFade(painter.Canvas, new SKRect(0f, 0f, size.X, Fade), new SKPoint(0f, 0f), new SKPoint(0f, Fade));
            if (position.Y < Furthest.Y - 0.5f) DrawFade(painter.Canvas, new SKRect(0f, size.Y - Fade, size.X, size.Y), new SKPoint(0f, size.Y), new SKPoint(0f, size.Y - Fade));
        }

        if (!Across) return;
        if (position.X > 0.5f) DrawFade(painter.Canvas, new SKRect(0f, 0f, Fade, size.Y), new SKPoint(0f, 0f), new SKPoint(Fade, 0f));
        if (position.X < Furthest.X - 0.5f) DrawFade(painter.Canvas, new SKRect(size.X - Fade, 0f, size.X, size.Y), new SKPoint(size.X, 0f), new SKPoint(size.X - Fade, 0f));
    }

    private static void DrawFade(SKCanvas canvas, SKRect box, SKPoint from, SKPoint to)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(box, paint);
    }

    private Vector2 Clamp(Vector2 to)
    {
        to = Vector2.Clamp(to, Vector2.Zero, Furthest);
        return new Vector2(Across ? to.X : 0f, Down ? to.Y : 0f);
    }

    private void MoveTo(Vector2 to)
    {
        to = Clamp(to);
        if (to == position) return;
        (position, earlier) = (to, null);
        owner.Note(Changes.Place);
        owner.OnScrolled();
    }
}
