using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>The system's clipboard, shared with other programs.</summary>
internal sealed unsafe class SdlClipboard : IClipboard
{
    /// <summary>Other programs ask for one of the forms when they paste; pinned, for the library reads them after the call.</summary>
    private static Dictionary<string, byte[]> offered = [];

    public string Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool SetPicture(string file)
    {
        if (OperatingSystem.IsWindows())
        {
            // All programs there take this form. Of several only the first is handed on, and a list of files would be pasted as text.
            offered = new() { ["image/bmp"] = Pinned(BitmapFile.Of(Picture.Decode(OrdinaryFile.ReadAllBytes(file)))) };
            return Offer("image/bmp"u8);
        }

        offered = new()
        {
            ["image/png"] = Pinned(OrdinaryFile.ReadAllBytes(file)),
            ["text/uri-list"] = Pinned(Encoding.UTF8.GetBytes(new Uri(Path.GetFullPath(file)).AbsoluteUri + "\r\n")),
        };
        return Offer("image/png"u8, "text/uri-list"u8);
    }

    private static bool Offer(ReadOnlySpan<byte> first, ReadOnlySpan<byte> second = default)
    {
        fixed (byte* one = first, other = second)
        {
            var forms = stackalloc byte*[] { one, other };
            return SDL_SetClipboardData(&Give, null, 0, forms, (nuint)offered.Count);
        }
    }

    private static byte[] Pinned(byte[] bytes)
    {
        var pinned = GC.AllocateUninitializedArray<byte>(bytes.Length, pinned: true);
        bytes.CopyTo(pinned, 0);
        return pinned;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Give(nint _, byte* form, nuint* size)
    {
        var bytes = offered.GetValueOrDefault(Marshal.PtrToStringUTF8((nint)form) ?? "");
        *size = (nuint)(bytes?.Length ?? 0);
        return bytes is null ? 0 : Marshal.UnsafeAddrOfPinnedArrayElement(bytes, 0);
    }
}
