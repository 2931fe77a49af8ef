using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>
/// Drawing by the processor takes and frees some 100 MB for each picture, and giving them back to the system each time costs more
/// than drawing. So they are kept while pictures follow each other, and given back at rest.
/// </summary>
public static unsafe class DriverMemory
{
    /// <summary>The C library's M_TRIM_THRESHOLD, M_TOP_PAD, M_MMAP_THRESHOLD and M_ARENA_MAX.</summary>
    private const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3, MostHeaps = -8;

    /// <summary>The system's MADV_HUGEPAGE and MADV_NOHUGEPAGE.</summary>
    private const int LargePages = 14, SmallPages = 15;

    /// <summary>The most that the C library takes from its heap in one piece.</summary>
    private const int LargestPiece = 32 << 20;

    /// <summary>What the heap grows by at once: enough for the meshes and pictures of a view.</summary>
    private const int Room = 256 << 20;

    /// <summary>The C library's own choice for both.</summary>
    private const int UsualPad = 128 << 10, UsualPiece = 128 << 10;

    private static readonly nuint PageSize = (nuint)Environment.SystemPageSize;

    /// <summary>Not every C library lets itself be told.</summary>
    private static readonly bool CanBeTold = OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private static bool isKept;
    private static nuint room;

    /// <summary>A picture has begun since memory was last given back.</summary>
    private static volatile bool isNeeded;

    /// <summary>A body has been drawn: the start is over.</summary>
    internal static bool HasShown { get; set; }

    /// <summary>
    /// All threads take their memory from two heaps. Left to itself, the C library gives each its own, with gaps that nobody fills again.
    /// A program says this first of all: heaps that are there already stay.
    /// </summary>
    public static void ShareHeaps()
    {
        if (CanBeTold) SetOption(MostHeaps, 2);
    }

    /// <summary>From now on memory is kept, until it is given back.</summary>
    internal static void Keep()
    {
        isKept = true;
        if (!CanBeTold) return;
        SetOption(TrimThreshold, 1 << 30);
        using var drawing = Draw();
        MakeRoom();
    }

    /// <summary>Until the end of it, large pieces come from the heap too. Not always after the start: the heap that other threads take from can't be made smaller again.</summary>
    internal static Drawing Draw()
    {
        if (isKept && CanBeTold) SetOption(MapThreshold, LargestPiece);
        return default;
    }

    /// <summary>
    /// Pictures come again: the heap grows by all that they need, in large pages.
    /// The system takes long for each page, so thousands of small ones would take longer than drawing.
    /// </summary>
    internal static void MakeRoom()
    {
        if (!CanBeTold) return;
        isNeeded = true;
        SetOption(TopPad, Room);
        try
        {
            var piece = NativeMemory.Alloc(LargestPiece - 2 * PageSize);
            room = ((nuint)piece + PageSize) & ~(PageSize - 1);
            NativeMemory.Free(piece);
        }
        catch (OutOfMemoryException)
        {
            // Drawing may well get by with the smaller pieces that are left.
            room = 0;
        }
        finally
        {
            SetOption(TopPad, UsualPad);
        }

        AdviseRoom(LargePages);
    }

    /// <summary>Chooses what is drawn into or read from.</summary>
    /// <remarks>The driver notes triangles and pictures for each one that is on its way, and holds these notes until it needs them again. So only one ever is.</remarks>
    internal static void Bind(GL gl, FramebufferTarget target, uint framebuffer)
    {
        if (isKept) gl.Finish();
        gl.BindFramebuffer(target, framebuffer);
    }

    internal static void GiveBack()
    {
        if (!CanBeTold) return;
        isNeeded = false;
        _ = Task.Run(() =>
        {
            // The next picture may have begun before this thread did.
            if (!isNeeded) Trim(0);
            // Or the system would fill the gaps again to make large pages of them.
            if (!isNeeded) AdviseRoom(SmallPages);
        });
    }

    /// <summary>Whoever else lies behind the heap, or in its place when another library hands out the memory, isn't meant.</summary>
    private static void AdviseRoom(int advice)
    {
        var (start, end) = (room, MoveHeapEnd(0));
        if (start > 0 && start < end) Advise(start, Math.Min(end - start, Room), advice);
    }

    /// <summary>The time in which the driver is at work.</summary>
    internal readonly ref struct Drawing
    {
        public void Dispose()
        {
            if (isKept && HasShown && CanBeTold) SetOption(MapThreshold, UsualPiece);
        }
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static extern int Trim(nuint kept);

    [DllImport("libc.so.6", EntryPoint = "sbrk")]
    private static extern nuint MoveHeapEnd(nint by);

    [DllImport("libc.so.6", EntryPoint = "madvise")]
    private static extern int Advise(nuint start, nuint length, int advice);
}
