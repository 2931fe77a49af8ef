using System.Numerics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Darkens hollows and places where parts lie close together, so that shapes read well.</summary>
internal sealed class ShadePainter : IDisposable
{
    private const float Strength = 0.85f;

    private readonly GL gl;
    private readonly ShaderProgram find, apply;
    private readonly uint sheet;
    private readonly Canvas openness;

    public ShadePainter(GL gl)
    {
        this.gl = gl;
        find = new ShaderProgram(gl, "sheet.vert", "occlusion.frag");
        apply = new ShaderProgram(gl, "sheet.vert", "shade.frag");
        sheet = gl.GenVertexArray();
        openness = new Canvas(gl);
    }

    /// <summary>So many pixels are shaded before the next pause.</summary>
    public int MostPixelsAtOnce { get; set; } = int.MaxValue;

    /// <summary>Shades the next strip of what stands on a canvas; false when none is left.</summary>
    /// <param name="canvas">The picture; its depths are looked at.</param>
    /// <param name="rect">The part of it that a camera drew, in pixels.</param>
    /// <param name="projection">That camera's projection.</param>
    /// <param name="reach">From how far away things cast their shade, in world units.</param>
    /// <param name="place">How far it is. First all depths are finished, then all shades found, and then they are applied.</param>
    public bool Paint(Canvas canvas, Rect rect, Vector4 projection, float reach, ref PiecePlace place)
    {
        if (place == default) MakeReady(canvas.Width, canvas.Height);
        var height = place.Pass == 0 ? canvas.Height : (int)rect.Height;
        if (place.Next >= height) (place, height) = (new(place.Pass + 1, 0), (int)rect.Height);
        if (place.Pass > 2) return false;
        var rows = Math.Min(height - place.Next, Math.Max(1, MostPixelsAtOnce / canvas.Width));
        if (place.Pass == 0)
        {
            canvas.Finish(ClearBufferMask.DepthBufferBit, place.Next, place.Next + rows);
            place = place with { Next = place.Next + rows };
            return true;
        }

        if (place.Pass == 1) PrepareFinding(canvas, rect, projection, reach);
        else PrepareApplying(canvas, projection);
        gl.Viewport((int)rect.X, (int)rect.Y, (uint)rect.Width, (uint)rect.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)rect.X, (int)rect.Y + place.Next, (uint)rect.Width, (uint)rows);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Disable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        place = place with { Next = place.Next + rows };
        return true;
    }

    /// <summary>How much memory it takes to shade a picture of that size.</summary>
    public long BytesUntil(int width, int height) => HasRoom(width, height) ? 0 : openness.BytesUntil(width, height);

    /// <summary>Takes that memory. The room for a large picture also serves small ones.</summary>
    public void MakeReady(int width, int height)
    {
        if (!HasRoom(width, height)) openness.Resize(width, height);
    }

    /// <summary>Gives back what only the next shading needs.</summary>
    public void Rest() => openness.Dispose();

    public void Dispose()
    {
        find.Dispose();
        apply.Dispose();
        openness.Dispose();
        gl.DeleteVertexArray(sheet);
    }

    private bool HasRoom(int width, int height) => width <= openness.Width && height <= openness.Height;

    private void PrepareFinding(Canvas canvas, Rect rect, Vector4 projection, float reach)
    {
        Prepare(openness.Framebuffer, canvas);
        gl.Disable(EnableCap.Blend);
        find.Use();
        gl.Uniform1(find["depths"], 1);
        gl.Uniform4(find["projection"], projection);
        gl.Uniform4(find["viewport"], rect.X, rect.Y, rect.Width, rect.Height);
        gl.Uniform1(find["reach"], reach);
    }

    private void PrepareApplying(Canvas canvas, Vector4 projection)
    {
        Prepare(canvas.ColoursOnly, canvas);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.SrcColor);
        gl.ActiveTexture(TextureUnit.Texture2);
        gl.BindTexture(TextureTarget.Texture2D, openness.Colours);
        apply.Use();
        gl.Uniform1(apply["depths"], 1);
        gl.Uniform1(apply["openness"], 2);
        gl.Uniform4(apply["projection"], projection);
        gl.Uniform1(apply["strength"], Strength);
    }

    private void Prepare(uint framebuffer, Canvas canvas)
    {
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, framebuffer);
        gl.Disable(EnableCap.DepthTest);
        // Closed parts may have come last, and left it on.
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        gl.BindVertexArray(sheet);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, canvas.Depths);
    }
}
