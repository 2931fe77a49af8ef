using System.Runtime.InteropServices;
using SkiaSharp;

namespace Osmer.Besides;

/// <summary>Where and how much two pictures differ.</summary>
/// <param name="Name">The scene, and what of it.</param>
/// <param name="Share">How many differ of a hundred pixels that aren't ground.</param>
/// <param name="Peak">How much of the tile that changed most.</param>
/// <param name="Tiles">How many tiles differ.</param>
/// <param name="Box">Where these lie.</param>
/// <param name="Picture">How large the whole is.</param>
internal sealed record Change(string Name, double Share, double Peak, int Tiles, SKRectI Box, SKSizeI Picture)
{
    /// <summary>Pixels; a letter or a fingertip fills one.</summary>
    private const int Tile = 16;

    /// <summary>Colours of 256 steps that look the same.</summary>
    private const int SameColour = 28;

    /// <summary>So many pixels around a place its colour is looked for: edges that are drawn a little otherwise look the same.</summary>
    private const int Blur = 2;

    public string Scene => Name.Split(' ')[0];

    /// <summary>Photographed after steps of its own.</summary>
    public bool IsState => Scene.Contains('-');

    /// <summary>All else looks the same, so people overlook it.</summary>
    public bool IsSpot => Share < 8;

    public double Weight => IsSpot ? Peak * Math.Sqrt(Tiles) : Share;

    /// <summary>Null when they look the same.</summary>
    public static Change? Measure(string name, SKBitmap before, SKBitmap today)
    {
        if (before.Info.Size != today.Info.Size) return null;
        var (width, height) = (before.Width, before.Height);
        ReadOnlySpan<uint> a = MemoryMarshal.Cast<byte, uint>(before.GetPixelSpan()), b = MemoryMarshal.Cast<byte, uint>(today.GetPixelSpan());
        var (across, changed, drawn) = (width / Tile, 0, 0);
        var (groundBefore, groundToday) = (Ground(a), Ground(b));
        var tiles = new int[across * (height / Tile)];
        for (var y = Blur; y < height / Tile * Tile - Blur; y++)
        {
            for (var x = Blur; x < across * Tile - Blur; x++)
            {
                var pixel = y * width + x;
                if (!IsSame(a[pixel], groundBefore) || !IsSame(b[pixel], groundToday)) drawn++;
                if (!IsNew(a, b, pixel, width) && !IsNew(b, a, pixel, width)) continue;
                changed++;
                tiles[y / Tile * across + x / Tile]++;
            }
        }

        var seen = Enumerable.Range(0, tiles.Length).Where(i => tiles[i] > Tile * Tile / 8).ToList();
        if (seen.Count == 0) return null;
        var box = new SKRectI(
            seen.Min(i => i % across) * Tile, seen.Min(i => i / across) * Tile, (seen.Max(i => i % across) + 1) * Tile, (seen.Max(i => i / across) + 1) * Tile);
        return new(name, 100.0 * changed / Math.Max(drawn, width * height / 50), (double)tiles.Max() / (Tile * Tile), seen.Count, box, new(width, height));
    }

    /// <summary>The part of the picture that shows the change and a little around it, in the given shape.</summary>
    public SKRect Part(int width, int height)
    {
        var scale = Math.Max(0.7f, Math.Max((Box.Width + 60f) / width, (Box.Height + 60f) / height));
        return SKRect.Create(Begin(Box.MidX, width * scale, Picture.Width), Begin(Box.MidY, height * scale, Picture.Height), width * scale, height * scale);

        static float Begin(float middle, float length, float all) => length > all ? (all - length) / 2 : Math.Clamp(middle - length / 2, 0, all - length);
    }

    /// <summary>The colour that is seen most.</summary>
    private static uint Ground(ReadOnlySpan<uint> picture)
    {
        const int Step = 97;
        var seen = new Dictionary<uint, int>();
        for (var i = 0; i < picture.Length; i += Step) seen[picture[i]] = seen.GetValueOrDefault(picture[i]) + 1;
        return seen.MaxBy(colour => colour.Value).Key;
    }

    /// <summary>Whether a pixel's colour is found nowhere around the same place of the other picture.</summary>
    private static bool IsNew(ReadOnlySpan<uint> one, ReadOnlySpan<uint> other, int pixel, int width)
    {
        if (IsSame(other[pixel], one[pixel])) return false;
        for (var y = -Blur; y <= Blur; y += Blur)
        {
            for (var x = -Blur; x <= Blur; x += Blur)
            {
                if (IsSame(other[pixel + y * width + x], one[pixel])) return false;
            }
        }

        return true;
    }

    private static bool IsSame(uint one, uint other) => one == other || (IsNear(one, other) && IsNear(one >> 8, other >> 8) && IsNear(one >> 16, other >> 16));

    private static bool IsNear(uint one, uint other) => Math.Abs((int)(one & 255) - (int)(other & 255)) <= SameColour;
}
