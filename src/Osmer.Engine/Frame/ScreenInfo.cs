using System.Numerics;

namespace Osmer.Engine;

/// <summary>The picture's size in pixels, and how many of them a window unit has.</summary>
public sealed class ScreenInfo
{
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public float PixelDensity { get; private set; } = 1f;

    /// <summary>How many pixels make one of a screen of usual density; the distances of the hand grow with it.</summary>
    public float DisplayScale { get; set; } = 1f;

    public Vector2 Size => new(Width, Height);

    /// <summary>The height of a page in the middle of the window on which ink lies; none where it lies on the window's picture.</summary>
    public float? PageHeight { get; set; }

    /// <summary>What ink is counted in: so it stays in its place when the window changes.</summary>
    public float InkHeight => PageHeight ?? Height;

    public event Action? Resized;

    public void Resize(int width, int height, float pixelDensity = 1f)
    {
        if (width <= 0 || height <= 0 || (Width == width && Height == height && PixelDensity == pixelDensity)) return;
        Width = width;
        Height = height;
        PixelDensity = pixelDensity;
        Resized?.Invoke();
    }

    /// <summary>Copies pixels from the graphics card, with the overlay layers or without.</summary>
    internal Func<bool, ReadFineness, Picture>? Reader { get; set; }

    /// <summary>Copies what stands on the screen. Where nothing is drawn, the picture is clear.</summary>
    /// <param name="withOverlays">Whether the interface is on it.</param>
    /// <param name="fineness">How much work it is worth.</param>
    public Picture Read(bool withOverlays = true, ReadFineness fineness = ReadFineness.Finest) =>
        Reader?.Invoke(withOverlays, fineness) ?? new Picture(Width, Height);
}
