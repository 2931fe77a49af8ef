/*
 * Draws a blurred round rectangle below a box. Draw works out the sizes and asks Get for an image,
 * which is painted only when its radius and colour are new. The image is then stretched as a
 * nine-patch, so boxes of different sizes share it.
 */
using System.Collections.Concurrent;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Soft shadows, drawn once for each kind of corner and stretched from then on.</summary>
internal static class Shadows
{
    public const float Down = 12f;
    public const float Reach = 40f;

    /// <summary>
    /// The key is whole radius and colour; the edge follows from the radius, so it needs no place
    /// here.
    /// </summary>
    private static readonly ConcurrentDictionary<(int, uint), SKImage> Known = [];

    public static void Draw(SKCanvas canvas, SKRect box, float corner, Colour colour)
    {
        var radius = (int)MathF.Ceiling(corner);
        // Margin, corner and the blur's inward reach: a corner of 11.5 gives radius 12, edge 92
        // and an image 185 wide, whose middle pixel alone stretches.
        var edge = (int)Reach * 2 + radius;
        var image = Get(radius, edge, Painter.ToSkia(colour));
        var place = box;
        place.Offset(0f, Down);
        place.Inflate(Reach, Reach);
        canvas.Save();
        // Panels are see-through, and a shadow never falls on what throws it.
        using var thrower = new SKRoundRect(box, corner);
        // Cuts out the box where it stands, not the lowered shadow.
        canvas.ClipRoundRect(thrower, SKClipOperation.Difference, true);
        canvas.DrawImageNinePatch(image, new SKRectI(edge, edge, edge + 1, edge + 1), place, SKFilterMode.Linear, null);
        canvas.Restore();
    }

    private static SKImage Get(int radius, int edge, SKColor colour)
    {
        if (Known.TryGetValue((radius, (uint)colour), out var image)) return image;
        var size = edge * 2 + 1;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var paint = new SKPaint { IsAntialias = true, Color = colour, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Reach / 2f) };
        surface.Canvas.DrawRoundRect(SKRect.Create(Reach, Reach, size - Reach * 2f, size - Reach * 2f), radius, radius, paint);
        return Known[(radius, (uint)colour)] = surface.Snapshot();
    }
}
