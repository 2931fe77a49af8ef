using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>The records of all drawings on the graphics card, where the shaders look them up.</summary>
internal sealed unsafe class RecordBuffer(GL gl) : IDisposable
{
    private uint buffer, texture;

    /// <summary>Sends the records when one of them changed.</summary>
    public void Send(DrawingTable table)
    {
        if (!table.RecordsChanged) return;
        if (buffer == 0)
        {
            buffer = gl.GenBuffer();
            texture = gl.GenTexture();
        }

        // All of them into fresh memory: writing into the old one would wait until the card has drawn the last picture.
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        fixed (PartRecord* data = table.Records)
            gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(table.Records.Length * sizeof(PartRecord)), data, BufferUsageARB.StreamDraw);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
        table.RecordsChanged = false;
    }

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
    }

    public void Dispose()
    {
        gl.DeleteBuffer(buffer);
        gl.DeleteTexture(texture);
    }
}
