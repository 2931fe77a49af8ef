using System.Numerics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Knows how far one sees in each block of a half-finished picture, and so what needn't be drawn into it any more.</summary>
internal sealed unsafe class Cover : IDisposable
{
    /// <summary>In pixels of the screen.</summary>
    private const int ScreenBlock = 4;

    /// <summary>Depths are whole numbers on the card: what lies this share nearer or farther may be the same.</summary>
    private const float Doubt = 1e-4f;

    private readonly GL gl;
    private readonly ShaderProgram find;
    private readonly uint sheet;
    private float[] depths = [];
    private uint picture, framebuffer;
    private int width, height, block;
    private Vector4 toBlocks;
    private float near;

    public Cover(GL gl)
    {
        this.gl = gl;
        find = new ShaderProgram(gl, "sheet.vert", "farthest.frag");
        sheet = gl.GenVertexArray();
    }

    /// <summary>Takes in what a camera has drawn so far.</summary>
    /// <param name="canvas">Where it draws.</param>
    /// <param name="sight">How the camera sees.</param>
    /// <param name="enlarged">How many pixels are drawn for each that it has on the screen.</param>
    public void Look(Canvas canvas, in Sight sight, float enlarged)
    {
        block = Math.Max(1, (int)(ScreenBlock * enlarged));
        Resize((canvas.Width + block - 1) / block, (canvas.Height + block - 1) / block);
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.BindVertexArray(sheet);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, canvas.Depths);
        find.Use();
        gl.Uniform1(find["depths"], 1);
        gl.Uniform1(find["block"], block);
        gl.Uniform4(find["projection"], sight.Projection);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        fixed (float* pixels = depths) gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Red, PixelType.Float, pixels);

        var (rect, projection, shift) = (sight.Rect.Times(enlarged), sight.Projection, sight.Shift);
        var half = new Vector2(rect.Width, rect.Height) / (2 * block);
        toBlocks = new Vector4(projection.X * half.X, projection.Y * half.Y, rect.X / block + half.X * (1 + shift.X), rect.Y / block + half.Y * (1 + shift.Y));
        near = sight.Near;
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.Viewport((int)MathF.Round(rect.X), (int)MathF.Round(rect.Y), (uint)MathF.Round(rect.Width), (uint)MathF.Round(rect.Height));
    }

    /// <summary>Whether nothing in a box can be seen.</summary>
    /// <param name="centre">The box's middle, as the camera sees it.</param>
    /// <param name="halfSize">Half its size along the camera's axes.</param>
    public bool Hides(Vector3 centre, Vector3 halfSize)
    {
        float nearest = centre.Z - halfSize.Z, farthest = centre.Z + halfSize.Z;
        if (nearest <= near) return false;
        float large = 1 / nearest, small = 1 / farthest;
        float left = centre.X - halfSize.X, right = centre.X + halfSize.X, low = centre.Y - halfSize.Y, high = centre.Y + halfSize.Y;
        var firstX = Math.Max(0, (int)MathF.Floor(left * (left < 0 ? large : small) * toBlocks.X + toBlocks.Z));
        var lastX = Math.Min(width - 1, (int)MathF.Floor(right * (right > 0 ? large : small) * toBlocks.X + toBlocks.Z));
        var firstY = Math.Max(0, (int)MathF.Floor(low * (low < 0 ? large : small) * toBlocks.Y + toBlocks.W));
        var lastY = Math.Min(height - 1, (int)MathF.Floor(high * (high > 0 ? large : small) * toBlocks.Y + toBlocks.W));
        nearest *= 1 - Doubt;
        for (var y = firstY; y <= lastY; y++)
        {
            for (var place = y * width + firstX; place <= y * width + lastX; place++)
                if (depths[place] >= nearest) return false;
        }

        return true;
    }

    public void Dispose()
    {
        Forget();
        find.Dispose();
        gl.DeleteVertexArray(sheet);
    }

    private void Resize(int newWidth, int newHeight)
    {
        if ((width, height) == (newWidth, newHeight)) return;
        Forget();
        (width, height, depths) = (newWidth, newHeight, new float[newWidth * newHeight]);
        picture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, picture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R32f, (uint)width, (uint)height, 0, PixelFormat.Red, PixelType.Float, null);
        framebuffer = gl.GenFramebuffer();
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, picture, 0);
    }

    private void Forget()
    {
        if (picture == 0) return;
        gl.DeleteFramebuffer(framebuffer);
        gl.DeleteTexture(picture);
        picture = 0;
    }
}
