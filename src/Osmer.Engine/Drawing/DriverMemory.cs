using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>
/// Drawing by the processor takes and frees some 100 MB for each picture, and giving them back to the system each time costs more
/// than drawing. So they are kept while pictures follow each other, and given back at rest.
/// </summary>
internal static class DriverMemory
{
    /// <summary>The C library's M_TRIM_THRESHOLD.</summary>
    private const int TrimThreshold = -1;

    /// <summary>Not every C library lets itself be told.</summary>
    private static readonly bool CanBeTold = OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    private static bool isKept;

    public static void Keep()
    {
        isKept = true;
        if (CanBeTold) _ = SetOption(TrimThreshold, 1 << 30);
    }

    /// <summary>Chooses what is drawn into or read from.</summary>
    /// <remarks>The driver notes triangles and pictures for each one that is on its way, and holds these notes until it needs them again. So only one ever is.</remarks>
    public static void Bind(GL gl, FramebufferTarget target, uint framebuffer)
    {
        if (isKept) gl.Finish();
        gl.BindFramebuffer(target, framebuffer);
    }

    public static void GiveBack()
    {
        if (CanBeTold) _ = Task.Run(() => Trim(0));
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static extern int Trim(nuint kept);
}
