using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>
/// Drawing by the processor takes and frees some 100 MB for each picture, and giving them back to the system each time costs more
/// than drawing. So they are kept while pictures follow each other, and given back at rest.
/// </summary>
public static unsafe class DriverMemory
{
    /// <summary>The C library's M_TRIM_THRESHOLD, M_MMAP_MAX and M_ARENA_MAX.</summary>
    private const int TrimThreshold = -1, MostMaps = -4, MostHeaps = -8;

    /// <summary>The system's MADV_HUGEPAGE and MADV_NOHUGEPAGE.</summary>
    private const int LargePages = 14, SmallPages = 15;

    /// <summary>Enough for the meshes and pictures of most views.</summary>
    private const int Room = 256 << 20;

    /// <summary>Whatever is smaller is there at once.</summary>
    private const int LeastPiece = 8 << 20;

    /// <summary>The C library's own choice.</summary>
    private const int UsualMaps = 65536;

    private static readonly nuint PageSize = (nuint)Environment.SystemPageSize;

    /// <summary>Not every C library lets itself be told.</summary>
    private static readonly bool CanBeTold = OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private static bool isKept;
    private static nuint room;
    private static (nint Piece, long Bytes, Task? Pages) coming;

    /// <summary>A picture has begun since memory was last given back.</summary>
    private static volatile bool isNeeded;

    /// <summary>A body has been drawn: the start is over.</summary>
    internal static bool HasShown { get; set; }

    /// <summary>
    /// All threads take their memory from two heaps. Left to itself, the C library gives each its own, with gaps that nobody fills again.
    /// Heaps that are there already stay, and the runtime has made some before any program can say this. So whatever starts ours says it
    /// before (MALLOC_ARENA_MAX), and here it is for those who start it by hand.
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
        if (isKept && CanBeTold) SetOption(MostMaps, 0);
        return default;
    }

    /// <summary>
    /// The heap grows by what is about to be needed, in large pages: for all that a view and its pictures take, or for one large piece.
    /// The system takes long for each page, so thousands of small ones would take longer than drawing.
    /// </summary>
    internal static void MakeRoom(long bytes = Room)
    {
        if (!isKept || !CanBeTold) return;
        isNeeded = true;
        try
        {
            var piece = (nuint)NativeMemory.Alloc((nuint)bytes + 2 * PageSize);
            NativeMemory.Free((void*)piece);
            if (room == 0 || piece < room) room = (piece + PageSize) & ~(PageSize - 1);
        }
        catch (OutOfMemoryException)
        {
            // Drawing may well get by with the smaller pieces that are left.
        }

        // Where memory is in small pieces, the system moves others about to make a large page. No frame waits for that, unless nearly all memory is new.
        if (bytes == Room || !HasShown) AdviseRoom(LargePages);
    }

    /// <summary>
    /// Whether the system has handed out the pages for a large piece of memory, which can take longer than a frame may: another thread asks for them.
    /// Who gets true takes the piece at once, or others do.
    /// </summary>
    internal static bool HasPages(long bytes)
    {
        if (!isKept || !CanBeTold || bytes < LeastPiece) return true;
        if (coming.Pages is { IsCompleted: false }) return false;
        var isThere = coming.Pages is not null && coming.Bytes >= bytes;
        NativeMemory.Free((void*)coming.Piece);
        coming = default;
        if (isThere) return true;
        MakeRoom(bytes);
        try
        {
            // A little more: the driver takes it in several pieces, each with some room of its own. One that didn't fit would be looked for in the frame.
            var all = bytes + bytes / 16;
            var piece = (byte*)NativeMemory.Alloc((nuint)all);
            coming = ((nint)piece, bytes, Task.Run(() => Touch(piece, all)));
            return false;
        }
        catch (OutOfMemoryException)
        {
            return true;
        }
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

    private static void Touch(byte* piece, long bytes)
    {
        var (start, end) = (((nuint)piece + PageSize) & ~(PageSize - 1), ((nuint)piece + (nuint)bytes) & ~(PageSize - 1));
        Advise(start, end - start, LargePages);
        for (long place = 0; place < bytes; place += (long)PageSize) Volatile.Write(ref piece[place], 0);
        Advise(start, end - start, SmallPages);
    }

    /// <summary>Whoever else lies behind the heap, or in its place when another library hands out the memory, isn't meant.</summary>
    private static void AdviseRoom(int advice)
    {
        var (start, end) = (room, MoveHeapEnd(0));
        if (start > 0 && start < end) Advise(start, end - start, advice);
    }

    /// <summary>The time in which the driver is at work.</summary>
    internal readonly ref struct Drawing
    {
        public void Dispose()
        {
            if (isKept && HasShown && CanBeTold) SetOption(MostMaps, UsualMaps);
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
