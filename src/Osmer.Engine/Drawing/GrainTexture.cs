using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>The height of fibres side by side, in a tile that repeats: a few wide bundles, many fine threads, all slightly wavering.</summary>
internal sealed unsafe class GrainTexture : IDisposable
{
    private const int Across = 256, Along = 64;

    /// <summary>How many waves of each octave lie across and along the tile, and how high they are.</summary>
    private static readonly (int Across, int Along, float Height)[] Octaves = [(8, 2, 0.40f), (21, 3, 0.30f), (47, 4, 0.20f), (93, 5, 0.10f)];

    private readonly GL gl;
    private readonly uint texture;

    public GrainTexture(GL gl)
    {
        this.gl = gl;
        texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        Send(MakeHeights());
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
    }

    public void Bind(TextureUnit unit)
    {
        gl.ActiveTexture(unit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    public void Dispose() => gl.DeleteTexture(texture);

    /// <summary>Sends the tile in all its sizes. A card without hardware would need a sixth of a second to make the smaller ones.</summary>
    private void Send(byte[] heights)
    {
        int width = Across, height = Along;
        for (var level = 0; ; level++)
        {
            fixed (byte* pixels = heights)
                gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.R8, (uint)width, (uint)height, 0, PixelFormat.Red, PixelType.UnsignedByte, pixels);
            if (width == 1 && height == 1) return;
            heights = Halve(heights, width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
    }

    private static byte[] Halve(byte[] heights, int width, int height)
    {
        int stepX = Math.Min(2, width), stepY = Math.Min(2, height);
        var halved = new byte[heights.Length / (stepX * stepY)];
        for (var i = 0; i < halved.Length; i++)
        {
            var row = width / stepX;
            int x = i % row * stepX, y = i / row * stepY, sum = 0;
            for (var part = 0; part < stepX * stepY; part++) sum += heights[(y + part / stepX) * width + x + part % stepX];
            halved[i] = (byte)(sum / (stepX * stepY));
        }

        return halved;
    }

    private static byte[] MakeHeights()
    {
        var random = new Random(1);
        var heights = new float[Across * Along];
        foreach (var octave in Octaves)
        {
            var knots = new float[octave.Across * octave.Along];
            for (var i = 0; i < knots.Length; i++) knots[i] = random.NextSingle();
            for (var y = 0; y < Along; y++)
            {
                for (var x = 0; x < Across; x++)
                    heights[y * Across + x] += octave.Height * Between(knots, octave.Across, octave.Along, (float)x / Across, (float)y / Along);
            }
        }

        return Array.ConvertAll(heights, height => (byte)(Math.Clamp((height - 0.5f) * 1.6f + 0.5f, 0f, 1f) * 255f));
    }

    /// <summary>A smooth value between the knots of a grid that joins at its ends.</summary>
    private static float Between(float[] knots, int across, int along, float x, float y)
    {
        x *= across;
        y *= along;
        int left = (int)x, lower = (int)y;
        float shareX = Smooth(x - left), shareY = Smooth(y - lower);
        int right = (left + 1) % across, upper = (lower + 1) % along;
        var below = float.Lerp(knots[lower * across + left], knots[lower * across + right], shareX);
        var above = float.Lerp(knots[upper * across + left], knots[upper * across + right], shareX);
        return float.Lerp(below, above, shareY);
    }

    private static float Smooth(float share) => share * share * (3f - 2f * share);
}
