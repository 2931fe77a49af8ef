namespace Osmer.Teaching;

/// <summary>The colours of a whole GIF, found by halving the colours of some of its pictures again and again.</summary>
internal sealed class GifPalette
{
    /// <summary>Colours are told apart by five bits of each channel.</summary>
    private const int Cells = 1 << 15;

    /// <summary>A colour that the palette misses by less isn't dithered, so that flat areas stay flat.</summary>
    private const int NearEnough = 200;

    private static readonly int[] Dither = [-7, 1, -5, 3, 5, -3, 7, -1, -4, 4, -6, 2, 8, 0, 6, -2];

    private readonly byte[] nearest = new byte[Cells];
    private readonly bool[] isNear = new bool[Cells];

    public GifPalette(IEnumerable<Picture> samples, int colourCount)
    {
        var boxes = new List<Box> { new(Count(samples)) };
        while (boxes.Count < colourCount && boxes.MaxBy(box => box.Worth) is { Worth: > 0 } widest)
        {
            boxes.Remove(widest);
            boxes.AddRange(widest.Halve());
        }
        for (var i = 0; i < boxes.Count * 3; i++) Table[i] = boxes[i / 3].Mean(i % 3);
        for (var cell = 0; cell < Cells; cell++) Match(cell, boxes.Count);
    }

    /// <summary>Red, green and blue of 256 places.</summary>
    public byte[] Table { get; } = new byte[256 * 3];

    /// <summary>The place in the table for each pixel.</summary>
    public byte[] Map(Picture picture)
    {
        var places = new byte[picture.Width * picture.Height];
        for (var i = 0; i < places.Length; i++)
        {
            var cell = CellOf(picture.Pixels, i, 0);
            if (!isNear[cell]) cell = CellOf(picture.Pixels, i, Dither[i / picture.Width % 4 * 4 + i % picture.Width % 4]);
            places[i] = nearest[cell];
        }
        return places;
    }

    private static int CellOf(byte[] pixels, int pixel, int shift)
    {
        var cell = 0;
        for (var channel = 0; channel < 3; channel++) cell = (cell << 5) | (Math.Clamp(pixels[pixel * 4 + channel] + shift, 0, 255) >> 3);
        return cell;
    }

    private static int Channel(int cell, int channel) => (cell >> (10 - 5 * channel)) & 31;

    private static Shade[] Count(IEnumerable<Picture> samples)
    {
        var shades = new Shade?[Cells];
        foreach (var pixels in samples.Select(sample => sample.Pixels))
        {
            for (var i = 0; i < pixels.Length / 4; i++)
            {
                var cell = CellOf(pixels, i, 0);
                var shade = shades[cell] ??= new Shade(cell);
                shade.Count++;
                for (var channel = 0; channel < 3; channel++) shade.Sums[channel] += pixels[i * 4 + channel];
            }
        }
        return [.. shades.OfType<Shade>()];
    }

    private void Match(int cell, int colourCount)
    {
        var (red, green, blue) = (Channel(cell, 0) * 8 + 4, Channel(cell, 1) * 8 + 4, Channel(cell, 2) * 8 + 4);
        var least = int.MaxValue;
        for (var place = 0; place < colourCount; place++)
        {
            var (r, g, b) = (red - Table[place * 3], green - Table[place * 3 + 1], blue - Table[place * 3 + 2]);
            var distance = 2 * r * r + 4 * g * g + 3 * b * b;
            if (distance < least) (least, nearest[cell]) = (distance, (byte)place);
        }
        isNear[cell] = least < NearEnough;
    }

    /// <summary>The pixels of one cell; their true colours are summed, so that the background keeps its own.</summary>
    private sealed class Shade(int cell)
    {
        public int Cell => cell;

        public long Count { get; set; }

        public long[] Sums { get; } = new long[3];
    }

    /// <summary>Shades that will share one place.</summary>
    private sealed class Box
    {
        private readonly Shade[] shades;
        private readonly long pixels;
        private readonly int longest;

        public Box(Shade[] shades)
        {
            (this.shades, pixels) = (shades, shades.Sum(shade => shade.Count));
            longest = Enumerable.Range(0, 3).MaxBy(Length);
            // Many pixels count less than a wide range, or small parts would lose their colours to the background.
            Worth = Math.Pow(pixels, 0.6) * Math.Pow(Length(longest), 2);
        }

        /// <summary>How much halving it would help.</summary>
        public double Worth { get; }

        public byte Mean(int channel) => (byte)(shades.Sum(shade => shade.Sums[channel]) / pixels);

        public Box[] Halve()
        {
            var sorted = shades.OrderBy(shade => Channel(shade.Cell, longest)).ToArray();
            var middle = 1;
            for (var below = sorted[0].Count; middle < sorted.Length - 1 && below < pixels / 2; middle++) below += sorted[middle].Count;
            return [new(sorted[..middle]), new(sorted[middle..])];
        }

        private int Length(int channel) => shades.Max(shade => Channel(shade.Cell, channel)) - shades.Min(shade => Channel(shade.Cell, channel));
    }
}
