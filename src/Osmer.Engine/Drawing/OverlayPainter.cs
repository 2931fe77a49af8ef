/*
 * Keeps a texture on the graphics card for each overlay layer it has drawn and blends the layers
 * over the picture in the order of the list. Paint first drops textures of layers that left the
 * list, then sets the drawing state, and for each layer of the wanted kind lets Send bring its
 * texture up to date and leave it bound for the draw call. Send empties the layer's list of
 * changed rectangles, so an unchanged layer costs no upload.
 */
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Lays the overlay layers over the finished picture.</summary>
internal sealed unsafe class OverlayPainter : IDisposable
{
    private readonly GL gl;
    private readonly ShaderProgram program;
    /// <summary>
    /// A vertex array without buffers: the draw call only gives three vertex numbers to the shader.
    /// </summary>
    private readonly uint sheet;
    private readonly Dictionary<OverlayLayer, LayerTexture> textures = [];

    public OverlayPainter(GL gl)
    {
        this.gl = gl;
        program = new ShaderProgram(gl, "sheet.vert", "overlay.frag");
        sheet = gl.GenVertexArray();
    }

    /// <summary>Sends the changed rectangles of the backdrops, or of all other layers, and draws them.</summary>
    public void Paint(List<OverlayLayer> layers, bool backdrops)
    {
        // Needs the whole list, both kinds: a layer missing from it loses its texture.
        ForgetGone(layers);
        if (layers.Count == 0) return;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        // Colours are already multiplied with alpha, so the source counts in full: half-clear
        // white, stored as 128 in all four bytes, adds 128 to about half of what lies below.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        program.Use();
        gl.Uniform1(program["picture"], 1);
        gl.BindVertexArray(sheet);
        foreach (var layer in layers)
        {
            if (layer.Width == 0 || layer.IsBackdrop != backdrops) continue;
            Send(layer);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }
    }

    public void Dispose()
    {
        ForgetGone([]);
        program.Dispose();
        gl.DeleteVertexArray(sheet);
    }

    private void Send(OverlayLayer layer)
    {
        gl.ActiveTexture(TextureUnit.Texture1);
        if (textures.TryGetValue(layer, out var texture) && texture.Width == layer.Width && texture.Height == layer.Height)
        {
            gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
        }
        else
        {
            // An unknown layer leaves the default record with handle 0, so only a texture of the
            // wrong size is deleted.
            if (texture.Handle != 0) gl.DeleteTexture(texture.Handle);
            textures[layer] = new LayerTexture(MakeTexture(layer.Width, layer.Height), layer.Width, layer.Height);
            // The new texture has no content yet, so one rectangle over the whole layer replaces
            // the smaller ones.
            layer.Changed.Clear();
            layer.Changed.Add(new OverlayLayer.PixelRect(0, 0, layer.Width, layer.Height));
        }

        // A rectangle's rows lie a full layer row apart in memory; the 0 below restores tight rows
        // for other uploads.
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, layer.Width);
        fixed (byte* pixels = layer.Pixels)
        {
            foreach (var part in layer.Changed)
            {
                var first = pixels + part.Top * layer.RowBytes + part.Left * 4;
                gl.TexSubImage2D(TextureTarget.Texture2D, 0, part.Left, part.Top, (uint)part.Width, (uint)part.Height, PixelFormat.Bgra, PixelType.UnsignedByte, first);
            }
        }

        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        layer.Changed.Clear();
    }

    private uint MakeTexture(int width, int height)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Bgra, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }

    private void ForgetGone(List<OverlayLayer> layers)
    {
        // Skips the search while counts allow it. If one layer replaces another, the old texture
        // stays until the new one has its own: at the next call 2 > 1.
        if (textures.Count <= layers.Count) return;
        foreach (var (layer, texture) in textures.ToArray())
        {
            if (layers.Contains(layer)) continue;
            gl.DeleteTexture(texture.Handle);
            textures.Remove(layer);
        }
    }

    private readonly record struct LayerTexture(uint Handle, int Width, int Height);
}
