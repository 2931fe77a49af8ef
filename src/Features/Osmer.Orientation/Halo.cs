namespace Osmer.Orientation;

/// <summary>A rim in the colour of the background: unseen there, it parts the figure from a body that fills the window behind it.</summary>
internal static class Halo
{
    /// <summary>The rim's width as a share of the picture's.</summary>
    private const float Share = 0.02f;

    private const int Bytes = 4;
    private const int Alpha = 3;

    /// <summary>Paints it into the clear pixels around a figure.</summary>
    public static void Add(Picture picture, Colour colour)
    {
        var (pixels, width) = (picture.Pixels, picture.Width);
        var radius = (int)MathF.Ceiling(width * Share);
        ReadOnlySpan<byte> rim = [(byte)(colour.R * 255), (byte)(colour.G * 255), (byte)(colour.B * 255), 255];
        foreach (var place in FindEdge(picture))
        {
            var (row, column) = Math.DivRem(place, width);
            for (var y = Math.Max(row - radius, 0); y <= Math.Min(row + radius, picture.Height - 1); y++)
            {
                var reach = (int)MathF.Sqrt(radius * radius - (y - row) * (y - row));
                for (var x = Math.Max(column - reach, 0); x <= Math.Min(column + reach, width - 1); x++)
                    if (IsClear(pixels, y * width + x)) rim.CopyTo(pixels.AsSpan((y * width + x) * Bytes));
            }
        }
    }

    private static List<int> FindEdge(Picture picture)
    {
        var (pixels, width) = (picture.Pixels, picture.Width);
        var edge = new List<int>();
        for (var place = width; place < width * (picture.Height - 1); place++)
        {
            if (IsClear(pixels, place)) continue;
            if (IsClear(pixels, place - 1) || IsClear(pixels, place + 1) || IsClear(pixels, place - width) || IsClear(pixels, place + width)) edge.Add(place);
        }
        return edge;
    }

    private static bool IsClear(byte[] pixels, int place) => pixels[place * Bytes + Alpha] == 0;
}
