using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Memory of the graphics card for many meshes; keeps what it holds when it grows.</summary>
internal sealed unsafe class GrowingBuffer(GL gl, int itemSize) : IDisposable
{
    /// <summary>This share stays free, or the next small mesh would move everything again.</summary>
    private const float Spare = 0.05f;

    private readonly RangeStore ranges = new();
    private int taken;

    public uint Handle { get; private set; }

    /// <summary>Grows with each new <see cref="Handle"/>, whose number may be that of an earlier one.</summary>
    public int Version { get; private set; }

    /// <summary>Finds room for some items and tells the place of the first.</summary>
    public int Take(int count)
    {
        var start = ranges.Take(count);
        if (start < 0)
        {
            Grow(count);
            start = ranges.Take(count);
        }

        taken += count;
        return start;
    }

    public void Give(int start, int count)
    {
        ranges.Give(start, count);
        taken -= count;
    }

    /// <summary>Makes room for so many more items, so that it needn't grow step by step.</summary>
    /// <param name="count">How many.</param>
    /// <param name="atOnce">If not, it waits for the memory where that takes long, and is false until there is room.</param>
    public bool MakeRoom(int count, bool atOnce)
    {
        if (taken + count <= ranges.Length) return true;
        if (!atOnce && !DriverMemory.HasPages((long)Grown(count) * itemSize)) return false;
        Grow(count);
        return true;
    }

    /// <summary>Gives back most of what lies unused behind the last item.</summary>
    public void Shrink()
    {
        var spare = (int)((ranges.Length - ranges.FreeAtEnd) * Spare);
        if (ranges.FreeAtEnd <= 2 * spare) return;
        ranges.Shrink(spare);
        MoveTo(ranges.Length);
    }

    public void Write<T>(int start, ReadOnlySpan<T> items) where T : unmanaged
    {
        gl.BindBuffer(BufferTargetARB.CopyWriteBuffer, Handle);
        fixed (T* data = items)
            gl.BufferSubData(BufferTargetARB.CopyWriteBuffer, (nint)start * itemSize, (nuint)items.Length * (nuint)sizeof(T), data);
    }

    public void Dispose()
    {
        if (Handle != 0) gl.DeleteBuffer(Handle);
        Handle = 0;
    }

    private int Grown(int more) => Math.Max(ranges.Length * 2, ranges.Length + more);

    private void Grow(int more)
    {
        var count = Grown(more);
        MoveTo(count);
        ranges.Grow(count);
    }

    private void MoveTo(int count)
    {
        DriverMemory.MakeRoom((long)count * itemSize);
        var other = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.CopyWriteBuffer, other);
        gl.BufferData(BufferTargetARB.CopyWriteBuffer, (nuint)count * (nuint)itemSize, null, BufferUsageARB.StaticDraw);
        if (Handle != 0)
        {
            gl.BindBuffer(BufferTargetARB.CopyReadBuffer, Handle);
            gl.CopyBufferSubData(CopyBufferSubDataTarget.CopyReadBuffer, CopyBufferSubDataTarget.CopyWriteBuffer, 0, 0, (nuint)ranges.Length * (nuint)itemSize);
            gl.DeleteBuffer(Handle);
        }

        Handle = other;
        Version++;
    }
}
