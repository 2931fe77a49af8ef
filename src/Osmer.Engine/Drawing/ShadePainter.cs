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
    /// <param name="place">How far it is. All shades are found first, and then applied.</param>
    public bool Paint(Canvas canvas, Rect rect, Vector4 projection, float reach, ref PiecePlace place)
    {
        if (place == default)
        {
            canvas.Finish(ClearBufferMask.DepthBufferBit);
            openness.Resize(canvas.Width, canvas.Height);
        }

        if (place.Next >= rect.Height) place = new(place.Pass + 1, 0);
        if (place.Pass > 1) return false;
        if (place.Pass == 0) PrepareFinding(canvas, rect, projection, reach);
        else PrepareApplying(canvas, projection);
        var rows = Math.Min((int)rect.Height - place.Next, Math.Max(1, MostPixelsAtOnce / canvas.Width));
        gl.Viewport((int)rect.X, (int)rect.Y, (uint)rect.Width, (uint)rect.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)rect.X, (int)rect.Y + place.Next, (uint)rect.Width, (uint)rows);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Disable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        place = place with { Next = place.Next + rows };
        return true;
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
