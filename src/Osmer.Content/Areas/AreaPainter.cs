using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Paints areas into pictures for the texture coordinates of one mesh.</summary>
public sealed class AreaPainter(Mesh mesh, int largestSize, float coarsestPixel = 0.6f)
{
    private const float OverlayAlpha = 0.92f, RimWidth = 1.5f, RimShade = 0.7f;

    private readonly PlaceMap map = new(mesh, largestSize, coarsestPixel);

    /// <summary>The pixels of each zone so far: most are painted alone, on both sides, and among the others of their part.</summary>
    private readonly Dictionary<Zone, (int At, float Distance)[]> known = [];

    public int Size => map.Size;

    /// <summary>Red, green, blue and alpha, row by row; nothing when no stroke meets the surface.</summary>
    public byte[]? Paint(PictureKind kind, IReadOnlyList<Stroke> strokes)
    {
        var pixels = new byte[Size * Size * 4];
        // Clear pixels have a colour too, and it shows along the edges when the picture is scaled.
        var ground = kind switch { PictureKind.Map => new Vector4(255), PictureKind.Mask => new Vector4(0, 0, 0, 255), _ => new Vector4(Tints.Channels(strokes[0].Colour), 0) };
        Write(pixels, 0, ground);
        for (var filled = 4; filled < pixels.Length; filled *= 2) Array.Copy(pixels, 0, pixels, filled, filled);

        var isEmpty = true;
        foreach (var stroke in strokes)
        {
            var colour = Tints.Channels(stroke.Colour);
            foreach (var (at, distance) in PixelsOf(stroke.Zones))
            {
                isEmpty &= distance > 0;
                Write(pixels, at, Laid(kind, colour, distance / map.Pixel, new Vector4(pixels[at * 4], pixels[at * 4 + 1], pixels[at * 4 + 2], pixels[at * 4 + 3])));
            }
        }
        return isEmpty ? null : pixels;
    }

    private IEnumerable<(int At, float Distance)> PixelsOf(IReadOnlyList<Zone> zones) => zones.Count == 1 ? PixelsOf(zones[0])
        : zones.SelectMany(PixelsOf).GroupBy(pixel => pixel.At, pixel => pixel.Distance).Select(pixel => (pixel.Key, pixel.Min()));

    private (int At, float Distance)[] PixelsOf(Zone zone) => known.TryGetValue(zone, out var pixels) ? pixels : known[zone] = [.. map.In(zone)];

    private static Vector4 Laid(PictureKind kind, Vector3 colour, float pixelsOutside, Vector4 below)
    {
        var share = Math.Clamp(0.5f - pixelsOutside / 2, 0, 1);
        return kind switch
        {
            PictureKind.Mask => pixelsOutside <= 0 ? new Vector4(colour, 255) : below,
            PictureKind.Map => Vector4.Lerp(below, new Vector4(colour * float.Lerp(RimShade, 1, Math.Clamp(-pixelsOutside / RimWidth - 0.5f, 0, 1)), 255), share),
            _ => new Vector4(colour, MathF.Max(below.W, share * OverlayAlpha * 255)),
        };
    }

    private static void Write(byte[] pixels, int at, Vector4 colour)
    {
        for (var i = 0; i < 4; i++) pixels[at * 4 + i] = (byte)MathF.Round(colour[i]);
    }
}
