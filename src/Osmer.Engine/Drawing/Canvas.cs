using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A picture on the graphics card that can be drawn into, with the depth of each pixel; edges may be smoothed by several samples for each.</summary>
internal sealed unsafe class Canvas(GL gl) : IDisposable
{
    /// <summary>Colour and depth.</summary>
    private const int BytesOfPixel = 8;

    private uint plainBuffer, coloursBuffer, sampledBuffer, sampledColours, sampledDepths;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public int Samples { get; private set; }

    /// <summary>The texture with the finished picture.</summary>
    public uint Colours { get; private set; }

    /// <summary>The texture with the depths of the finished picture.</summary>
    public uint Depths { get; private set; }

    /// <summary>What is to be bound for drawing.</summary>
    public uint Framebuffer => Samples > 1 ? sampledBuffer : plainBuffer;

    /// <summary>What is to be bound for drawing while the depths are being read.</summary>
    public uint ColoursOnly => Samples > 1 ? sampledBuffer : coloursBuffer;

    /// <summary>What is to be bound for reading a finished picture.</summary>
    public uint Finished => plainBuffer;

    /// <summary>How much memory it takes to make it that size.</summary>
    public long BytesUntil(int width, int height, int samples = 1) =>
        width == Width && height == Height && samples == Samples && (samples == 1 || sampledBuffer != 0) ? 0 : BytesOf(width, height, samples);

    /// <summary>Makes it another size or fineness; what was drawn is lost then.</summary>
    public void Resize(int width, int height, int samples = 1)
    {
        if (width == Width && height == Height && samples == Samples)
        {
            if (samples > 1 && sampledBuffer == 0) MakeSampledBuffer();
            return;
        }

        Dispose();
        (Width, Height, Samples) = (width, height, samples);
        DriverMemory.MakeRoom(BytesOf(width, height, samples));
        Colours = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, GLEnum.Linear);
        Depths = MakeTexture(InternalFormat.Depth24Stencil8, PixelFormat.DepthStencil, PixelType.UnsignedInt248, GLEnum.Nearest);
        plainBuffer = gl.GenFramebuffer();
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, plainBuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colours, 0);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, TextureTarget.Texture2D, Depths, 0);
        Check();
        coloursBuffer = gl.GenFramebuffer();
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, coloursBuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Colours, 0);
        if (samples > 1) MakeSampledBuffer();
    }

    /// <summary>Brings what was drawn so far into the textures, or only some rows of it.</summary>
    public void Finish(ClearBufferMask what, int from, int to)
    {
        if (Samples <= 1) return;
        DriverMemory.Bind(gl, FramebufferTarget.ReadFramebuffer, sampledBuffer);
        DriverMemory.Bind(gl, FramebufferTarget.DrawFramebuffer, plainBuffer);
        gl.BlitFramebuffer(0, from, Width, to, 0, from, Width, to, what, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Reads what was drawn into a framebuffer; 0 is the window's.</summary>
    public static Picture Read(GL gl, uint framebuffer, int width, int height)
    {
        var picture = new Picture(width, height);
        DriverMemory.Bind(gl, FramebufferTarget.ReadFramebuffer, framebuffer);
        var row = width * 4;
        fixed (byte* pixels = picture.Pixels)
        {
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
            // The card begins with the lowest row.
            var kept = new byte[row];
            for (int y = 0, other = height - 1; y < other; y++, other--)
            {
                var upper = new Span<byte>(pixels + y * row, row);
                var lower = new Span<byte>(pixels + other * row, row);
                upper.CopyTo(kept);
                lower.CopyTo(upper);
                kept.CopyTo(lower);
            }
        }

        return picture;
    }

    /// <summary>Keeps only the finished picture; the next <see cref="Resize"/> makes it ready for drawing again.</summary>
    public void DropSamples()
    {
        if (sampledBuffer == 0) return;
        gl.DeleteFramebuffer(sampledBuffer);
        gl.DeleteRenderbuffer(sampledColours);
        gl.DeleteRenderbuffer(sampledDepths);
        (sampledBuffer, sampledColours, sampledDepths) = (0, 0, 0);
    }

    public void Dispose()
    {
        if (plainBuffer == 0) return;
        DropSamples();
        gl.DeleteFramebuffer(plainBuffer);
        gl.DeleteTexture(Colours);
        gl.DeleteTexture(Depths);
        gl.DeleteFramebuffer(coloursBuffer);
        (plainBuffer, coloursBuffer, Width, Height) = (0, 0, 0, 0);
    }

    private static long BytesOf(int width, int height, int samples) => (long)width * height * BytesOfPixel * (samples > 1 ? samples + 1 : 1);

    private void MakeSampledBuffer()
    {
        sampledColours = MakeSampled(InternalFormat.Rgba8);
        sampledDepths = MakeSampled(InternalFormat.Depth24Stencil8);
        sampledBuffer = gl.GenFramebuffer();
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, sampledBuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, sampledColours);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, sampledDepths);
        Check();
    }

    private void Check()
    {
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete) throw new InvalidOperationException($"The card can't draw into a picture of {Width} x {Height}: {status}.");
    }

    private uint MakeSampled(InternalFormat format)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)Width, (uint)Height);
        return buffer;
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
