namespace Osmer.Engine;

/// <summary>A picture on the graphics card; it is sent there when it is first drawn.</summary>
public class Texture : IDisposable
{
    public Texture(int width, int height)
    {
        Width = width;
        Height = height;
    }

    public Texture(Picture picture) : this(picture.Width, picture.Height) => Picture = picture;

    public int Width { get; }

    public int Height { get; }

    public bool IsDisposed { get; private set; }

    /// <summary>The pixels in main memory, for those who look up single ones; null when only the card has them.</summary>
    public Picture? Picture { get; private set; }

    /// <summary>Some pixels let shine through what lies behind them.</summary>
    public bool HasHoles { get; init; }

    /// <summary>Grows when the pixels are to be sent again.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>The card's name for it; 0 before it is there.</summary>
    internal uint Handle { get; set; }

    internal int SentVersion { get; set; }

    /// <summary>Puts other pixels of the same size in place, or tells that those of <see cref="Picture"/> were written to.</summary>
    public void Update(Picture picture)
    {
        if (picture.Width != Width || picture.Height != Height)
            throw new ArgumentException($"A picture of {picture.Width} x {picture.Height} doesn't fit a texture of {Width} x {Height}.");
        Picture = picture;
        Version++;
    }

    /// <summary>Lets the card forget the texture with its next frame.</summary>
    public void Dispose()
    {
        IsDisposed = true;
        GC.SuppressFinalize(this);
    }
}
