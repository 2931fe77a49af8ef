using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>The records of all drawings on the graphics card, where the shaders look them up.</summary>
internal sealed unsafe class RecordBuffer(GL gl) : IDisposable
{
    // In turns: writing into the one that the card still draws from would wait for the end of that picture.
    private readonly (uint Buffer, uint Texture)[] copies = new (uint, uint)[3];
    private int newest;

    /// <summary>Sends the records when one of them changed.</summary>
    public void Send(DrawingTable table)
    {
        if (!table.RecordsChanged) return;
        newest = (newest + 1) % copies.Length;
        ref var copy = ref copies[newest];
        if (copy.Buffer == 0) copy = (gl.GenBuffer(), gl.GenTexture());
        gl.BindBuffer(BufferTargetARB.TextureBuffer, copy.Buffer);
        fixed (PartRecord* data = table.Records)
            gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(table.Records.Length * sizeof(PartRecord)), data, BufferUsageARB.StreamDraw);
        Bind();
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, copy.Buffer);
        table.RecordsChanged = false;
    }

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.TextureBuffer, copies[newest].Texture);
    }

    public void Dispose()
    {
        foreach (var (buffer, texture) in copies)
        {
            gl.DeleteBuffer(buffer);
            gl.DeleteTexture(texture);
        }
    }
}
