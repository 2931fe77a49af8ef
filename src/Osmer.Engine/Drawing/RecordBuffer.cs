using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>The records of all drawings on the graphics card, where the shaders look them up.</summary>
internal sealed unsafe class RecordBuffer(GL gl) : IDisposable
{
    private uint buffer, texture;
    private int room;

    /// <summary>Sends what changed since the last call.</summary>
    public void Send(DrawingTable table)
    {
        var records = table.Records;
        var (first, end) = table.Changed;
        if (first >= end && texture != 0) return;
        if (buffer == 0)
        {
            buffer = gl.GenBuffer();
            texture = gl.GenTexture();
        }

        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        if (room < records.Length || room == 0)
        {
            room = Math.Max(256, records.Length * 3 / 2);
            gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(room * sizeof(PartRecord)), null, BufferUsageARB.DynamicDraw);
            gl.BindTexture(TextureTarget.TextureBuffer, texture);
            gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
            (first, end) = (0, records.Length);
        }

        if (first < end)
        {
            fixed (PartRecord* data = records[first..end])
                gl.BufferSubData(BufferTargetARB.TextureBuffer, first * sizeof(PartRecord), (nuint)((end - first) * sizeof(PartRecord)), data);
        }

        table.RecordsSent();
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
