using System.Buffers;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>The bytes of a large file, outside the managed memory: they go back to the system when disposed of, not at some later collection.</summary>
internal sealed unsafe class FileBytes : MemoryManager<byte>
{
    private readonly int length;
    private byte* bytes;

    private FileBytes(int length)
    {
        this.length = length;
        bytes = (byte*)NativeMemory.Alloc((nuint)length);
    }

    public static FileBytes Read(string path)
    {
        using var stream = OrdinaryFile.OpenRead(path);
        var file = new FileBytes(checked((int)stream.Length));
        try
        {
            stream.ReadExactly(file.GetSpan());
            return file;
        }
        catch
        {
            file.Dispose(true);
            throw;
        }
    }

    public override Span<byte> GetSpan()
    {
        ObjectDisposedException.ThrowIf(bytes is null, this);
        return new Span<byte>(bytes, length);
    }

    public override MemoryHandle Pin(int elementIndex = 0) => new(bytes + elementIndex);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(bytes);
        bytes = null;
    }
}
