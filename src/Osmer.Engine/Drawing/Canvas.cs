using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A picture on the graphics card that can be drawn into, with the depth of each pixel.</summary>
internal sealed unsafe class Canvas(GL gl) : IDisposable
{
    public int Width { get; private set; }

    public int Height { get; private set; }

    public uint Colours { get; private set; }

    public uint Depths { get; private set; }

    public uint Framebuffer { get; private set; }

    /// <summary>Makes it another size; what was drawn is lost then.</summary>
    public void Resize(int width, int height)
    {
        if (width == Width && height == Height) return;
        Dispose();
        (Width, Height) = (width, height);
        Colours = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, GLEnum.Linear);
        Depths = MakeTexture(InternalFormat.DepthComponent32f, PixelFormat.DepthComponent, PixelType.Float, GLEnum.Nearest);
        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colours, 0);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, Depths, 0);
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete) throw new InvalidOperationException($"The card can't draw into a picture of {width} x {height}: {status}.");
    }

    public void Dispose()
    {
        if (Framebuffer == 0) return;
        gl.DeleteFramebuffer(Framebuffer);
        gl.DeleteTexture(Colours);
        gl.DeleteTexture(Depths);
        (Framebuffer, Width, Height) = (0, 0, 0);
    }

    private uint MakeTexture(InternalFormat format, PixelFormat pixels, PixelType type, GLEnum filter)
    {
        var texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)Width, (uint)Height, 0, pixels, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        return texture;
    }
}
