using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Special;

/// <summary>The picture that tells the areas of one piece of the skin by their colours.</summary>
public sealed class SkinMask
{
    /// <summary>Jade; as everywhere here the bytes are red, green, blue and alpha from the lowest up.</summary>
    private const uint Tint = 0x80A014, TintAlpha = 0xE0000000;

    private readonly Picture picture;
    private readonly HashSet<uint> colours = [];

    public SkinMask(Picture picture)
    {
        this.picture = picture;
        for (var rest = Pixels; rest.Length > 0; rest = rest.IndexOfAnyExcept(rest[0]) is >= 0 and var next ? rest[next..] : []) colours.Add(rest[0]);
    }

    private ReadOnlySpan<uint> Pixels => MemoryMarshal.Cast<byte, uint>(picture.Pixels);

    /// <summary>The colour of the pixel at a texture coordinate, unmixed.</summary>
    public Colour At(Vector2 coordinate) =>
        picture[Math.Clamp((int)(coordinate.X * picture.Width), 0, picture.Width - 1), Math.Clamp((int)((1 - coordinate.Y) * picture.Height), 0, picture.Height - 1)];

    /// <summary>A picture that is tinted where the mask has a colour and else clear; nothing when it doesn't have it.</summary>
    public Picture? OverlayOf(Colour colour)
    {
        var wanted = Byte(colour.R) | Byte(colour.G) << 8 | Byte(colour.B) << 16 | Byte(colour.A) << 24;
        if (!colours.Contains(wanted)) return null;
        var overlay = new Picture(picture.Width, picture.Height);
        var from = Pixels;
        var to = MemoryMarshal.Cast<byte, uint>(overlay.Pixels.AsSpan());
        for (var i = 0; i < to.Length; i++) to[i] = from[i] == wanted ? Tint | TintAlpha : Tint;
        return overlay;

        static uint Byte(float channel) => (uint)MathF.Round(channel * 255);
    }
}
