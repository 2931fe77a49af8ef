using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Lays the plates that a camera sees over its picture.</summary>
internal sealed unsafe class PlatePainter(GL gl, World world, TextureStore textures) : IDisposable
{
    private readonly ShaderProgram program = new(gl, "plate.vert", "overlay.frag");
    private readonly uint square = gl.GenVertexArray();
    private bool hasLeftOut;

    /// <summary>Draws into the bound buffer, and leaves the camera's rectangle as the viewport if it sees any.</summary>
    /// <param name="camera">Who sees them.</param>
    /// <param name="leavesNewOut">The frame has taken long already: plates that the card doesn't have yet come with the next one.</param>
    public void Paint(Camera camera, bool leavesNewOut = false)
    {
        leavesNewOut &= !hasLeftOut;
        hasLeftOut = false;
        foreach (var plate in world.Drawings.Plates)
        {
            if ((camera.LayerMask & (1 << plate.Entity.Layer)) == 0) continue;
            if (leavesNewOut && plate.Texture.Handle == 0)
            {
                hasLeftOut = world.PictureChanged = true;
                continue;
            }

            Prepare(camera);
            var toView = plate.Transform.LocalToWorld * camera.WorldToView();
            gl.UniformMatrix4(program["toView"], 1, false, (float*)&toView);
            textures.Bind(plate.Texture, TextureUnit.Texture1);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
        }
    }

    public void Dispose()
    {
        program.Dispose();
        gl.DeleteVertexArray(square);
    }

    private void Prepare(Camera camera)
    {
        var rect = camera.PixelRect;
        gl.Viewport((int)MathF.Round(rect.X), (int)MathF.Round(rect.Y), (uint)MathF.Round(rect.Width), (uint)MathF.Round(rect.Height));
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.BindVertexArray(square);
        program.Use();
        gl.Uniform1(program["picture"], 1);
        gl.Uniform4(program["projection"], camera.Projection);
        gl.Uniform2(program["shift"], camera.Shift);
    }
}
