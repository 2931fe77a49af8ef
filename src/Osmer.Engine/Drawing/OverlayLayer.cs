namespace Osmer.Engine;

/// <summary>A picture as large as the window that lies over the 3D scene; only what changed in it is sent to the graphics card.</summary>
/// <remarks>Pixels are blue, green, red and alpha, a byte each, colours multiplied with alpha, from the top left.</remarks>
public sealed class OverlayLayer : IDisposable
{
    /// <summary>A layer of this order is a backdrop: opaque, in place of the scene, and below the cameras from <see cref="Camera.OverBackdropOrder"/> on.</summary>
    public const int BackdropOrder = int.MinValue;

    private const int MostRectangles = 16;

    private readonly World world;
    private readonly List<PixelRect> changed = [];
    private byte[] pixels = [];

    /// <summary>Puts an empty layer over the world's picture; a higher order lies on top.</summary>
    public OverlayLayer(World world, int order = 0)
    {
        this.world = world;
        Order = order;
        world.Drawings.AddOverlay(this);
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public int Order { get; }

    public bool IsBackdrop => Order == BackdropOrder;

    /// <summary>The bytes to draw into, pinned: a drawing library may keep their address until the next <see cref="Resize"/>.</summary>
    public byte[] Pixels => pixels;

    public int RowBytes => Width * 4;

    /// <summary>The rectangles to send; emptied by the renderer.</summary>
    internal List<PixelRect> Changed => changed;

    /// <summary>Makes room for another size; everything is clear afterwards.</summary>
    public void Resize(int width, int height)
    {
        if (width == Width && height == Height) return;
        Width = width;
        Height = height;
        pixels = GC.AllocateArray<byte>(width * height * 4, pinned: true);
        changed.Clear();
        MarkChanged(0, 0, width, height);
    }

    /// <summary>Tells that the pixels in a rectangle are new; counted from the top left.</summary>
    public void MarkChanged(int left, int top, int width, int height)
    {
        var right = Math.Min(left + width, Width);
        var bottom = Math.Min(top + height, Height);
        left = Math.Max(left, 0);
        top = Math.Max(top, 0);
        if (right <= left || bottom <= top) return;
        world.PictureChanged = true;
        var added = new PixelRect(left, top, right - left, bottom - top);
        if (changed.Count == MostRectangles)
        {
            // Many small uploads cost more than one larger one.
            foreach (var old in changed) added = added.Including(old);
            changed.Clear();
        }

        changed.Add(added);
    }

    public void Dispose() => world.Drawings.RemoveOverlay(this);

    /// <summary>A rectangle of whole pixels, counted from the top left.</summary>
    internal readonly record struct PixelRect(int Left, int Top, int Width, int Height)
    {
        public PixelRect Including(PixelRect other)
        {
            int left = Math.Min(Left, other.Left), top = Math.Min(Top, other.Top);
            return new PixelRect(left, top, Math.Max(Left + Width, other.Left + other.Width) - left, Math.Max(Top + Height, other.Top + other.Height) - top);
        }
    }
}
