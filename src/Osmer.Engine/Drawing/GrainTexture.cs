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
        fixed (byte* heights = MakeHeights())
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, Across, Along, 0, PixelFormat.Red, PixelType.UnsignedByte, heights);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
    }

    public void Bind(TextureUnit unit)
    {
        gl.ActiveTexture(unit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    public void Dispose() => gl.DeleteTexture(texture);

    private static byte[] MakeHeights()
    {
        var random = new Random(1);
        var heights = new float[Across * Along];
        foreach (var octave in Octaves)
        {
            var knots = new float[octave.Across * octave.Along];
            for (var i = 0; i < knots.Length; i++) knots[i] = random.NextSingle();
            for (var y = 0; y < Along; y++)
                for (var x = 0; x < Across; x++)
                    heights[y * Across + x] += octave.Height * Between(knots, octave.Across, octave.Along, (float)x / Across, (float)y / Along);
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
