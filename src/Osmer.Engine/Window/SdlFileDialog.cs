/*
 * Turns SDL's file dialog, which answers through a native callback, into a task. Show puts the
 * filter and the task's source into an Opening and gives SDL a handle to it; Answer finds the
 * Opening by that handle, completes the task and frees both. So a handle is good for one answer
 * only.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>Asks the desktop for its file dialog, over the window that has the keys.</summary>
public sealed unsafe class SdlFileDialog : ISystemFileDialog
{
    public Task<IReadOnlyList<string>?> Show(FileDlg asked, bool saves)
    {
        var opening = new Opening(asked);
        // SDL holds only a number, so this handle keeps the Opening from being collected until
        // Answer frees it.
        var handle = GCHandle.ToIntPtr(GCHandle.Alloc(opening));
        // The closing separator tells a folder from a file to be proposed.
        var place = Path.Join(asked.initialDir + Path.DirectorySeparatorChar, asked.file);
        if (saves) SDL_ShowSaveFileDialog(&Answer, handle, SDL_GetKeyboardFocus(), opening.Filter, 1, place);
        else SDL_ShowOpenFileDialog(&Answer, handle, SDL_GetKeyboardFocus(), opening.Filter, 1, place, asked.AllowsSeveral);
        return opening.Chosen.Task;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint given, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(given);
        using var opening = (Opening)handle.Target!;
        handle.Free();
        // No list at all is SDL's sign of an error and ends the task with null; a list without
        // entries means that the person gave up.
        List<string>? paths = files == null ? null : [];
        for (var next = files; next != null && *next != null; next++)
            if (PtrToStringUTF8(*next) is { Length: > 0 } path) paths!.Add(path);
        // Whoever awaits the task may go on inside this call, on the thread that SDL answers from.
        opening.Chosen.SetResult(paths);
    }

    /// <summary>What must stay in its place until the dialog has answered.</summary>
    private sealed class Opening : IDisposable
    {
        public Opening(FileDlg asked)
        {
            Filter->name = (byte*)Marshal.StringToCoTaskMemUTF8(asked.title);
            // SDL takes the endings in one string: png and jpg become "png;jpg".
            Filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8(asked.filter.Length == 0 ? "*" : string.Join(';', asked.filter));
        }

        public SDL_DialogFileFilter* Filter { get; } = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));

        public TaskCompletionSource<IReadOnlyList<string>?> Chosen { get; } = new();

        public void Dispose()
        {
            Marshal.FreeCoTaskMem((nint)Filter->name);
            Marshal.FreeCoTaskMem((nint)Filter->pattern);
            NativeMemory.Free(Filter);
        }
    }
}
