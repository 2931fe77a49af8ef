/*
 * Holds a copy of one finished picture and blends it over later ones. Keep copies the scene's
 * colours into a canvas of its own, which Paint draws over the bound framebuffer. Keep leaves that
 * canvas bound for drawing, so another target must be bound before Paint.
 */
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Copies a finished picture of the scene, and lays it over later ones.</summary>
internal sealed class KeptPainter : IDisposable
{
    private readonly GL gl;
    private readonly ShaderProgram program;
    private readonly uint sheet;
    private readonly Canvas kept;

    public KeptPainter(GL gl)
    {
        this.gl = gl;
        program = new ShaderProgram(gl, "sheet.vert", "kept.frag");
        sheet = gl.GenVertexArray();
        kept = new Canvas(gl);
    }

    public void Keep(Canvas scene)
    {
        // Without a scene to copy, the picture kept before stays.
        if (scene.Width == 0) return;
        kept.Resize(scene.Width, scene.Height);
        DriverMemory.Bind(gl, FramebufferTarget.ReadFramebuffer, scene.Finished);
        DriverMemory.Bind(gl, FramebufferTarget.DrawFramebuffer, kept.Framebuffer);
        // Both sides are equally large, so Nearest copies pixel for pixel.
        gl.BlitFramebuffer(0, 0, scene.Width, scene.Height, 0, 0, scene.Width, scene.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void Paint(float share)
    {
        if (kept.Width == 0) return;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        // The shader's colour is added whole, so it must come already multiplied by its alpha.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, kept.Colours);
        gl.BindVertexArray(sheet);
        program.Use();
        gl.Uniform1(program["picture"], 1);
        gl.Uniform1(program["share"], share);
        // The vertex array has no buffers; the vertex shader gets only the numbers 0 to 2.
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>Forgets the picture.</summary>
    public void Forget() => kept.Dispose();

    public void Dispose()
    {
        program.Dispose();
        gl.DeleteVertexArray(sheet);
        kept.Dispose();
    }
}
