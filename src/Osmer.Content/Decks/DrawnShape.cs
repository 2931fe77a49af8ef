using SkiaSharp;

namespace Osmer.Content.Decks;

/// <summary>The file of a picture, and its place on the page.</summary>
internal sealed record DrawnShape(byte[] File, string Extension, SKRectI Place)
{
    /// <summary>Keeps what is drawn, in the page's own pixels, within a place.</summary>
    public static DrawnShape Of(SKRect place, Action<SKCanvas> draw)
    {
        var whole = SKRectI.Ceiling(place, outwards: true);
        using var surface = SKSurface.Create(new SKImageInfo(whole.Width, whole.Height));
        surface.Canvas.Translate(-whole.Left, -whole.Top);
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        using var file = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.NoFilters, 3))!;
        return new DrawnShape(file.ToArray(), ".png", whole);
    }
}
