using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A small number for each part on the card, where shaders look it up by the part's slot.</summary>
internal sealed unsafe class PartNumbers(GL gl) : IDisposable
{
    private uint buffer, texture;

    /// <param name="numbers">Those of all parts.</param>
    /// <param name="unit">Where the shaders look for them.</param>
    public void Send(ReadOnlySpan<byte> numbers, TextureUnit unit)
    {
        if (buffer == 0) (buffer, texture) = (gl.GenBuffer(), gl.GenTexture());
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        fixed (byte* data = numbers) gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)numbers.Length, data, BufferUsageARB.StreamDraw);
        gl.ActiveTexture(unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.R8ui, buffer);
    }

    public void Dispose()
    {
        gl.DeleteBuffer(buffer);
        gl.DeleteTexture(texture);
    }
}
