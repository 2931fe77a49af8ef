/*
 * Reads and changes the size and orientation of displays through user32. A display is known only
 * by its index, which NameOf turns into a device name on each call, so nothing is kept between
 * calls. Apply starts from the mode that ReadMode returns and replaces three values in it. The two
 * structs declare just the fields used here, at the offsets Windows expects.
 */
using System.Runtime.InteropServices;
using Osmer.Core;

namespace Osmer.Desktop.Host;

/// <summary>The displays as Windows counts and turns them.</summary>
internal sealed partial class WindowsDisplays : IDisplays
{
    /// <summary>The mode that is in force now.</summary>
    private const int CurrentSettings = -1;

    /// <summary>Keeps the mode for later runs.</summary>
    private const uint UpdateRegistry = 1;

    /// <summary>
    /// Bits for Fields: Windows takes over only those values of a mode whose bits are set there.
    /// </summary>
    private const uint DisplayOrientation = 0x80, PelsWidth = 0x80000, PelsHeight = 0x100000;

    public int Count
    {
        get
        {
            // The first index without a name ends the count: if 0 and 1 have names and 2 has none,
            // the result is 2. Read needs a current mode as well, so it can give null for an index
            // counted here.
            var count = 0;
            while (NameOf(count) is not null) count++;
            return count;
        }
    }

    public DisplaySettings? Read(int display) =>
        ReadMode(display) is { } mode ? new DisplaySettings((int)mode.Width, (int)mode.Height, (Orientations)mode.Orientation) : null;

    public bool Apply(int display, DisplaySettings settings)
    {
        if (ReadMode(display) is not { } mode) return false;
        (mode.Width, mode.Height, mode.Orientation) = ((uint)settings.Width, (uint)settings.Height, (uint)settings.Orientation);
        mode.Fields |= DisplayOrientation | PelsWidth | PelsHeight;
        // Zero means the change is done. Any other result, even that a restart is needed, gives
        // false.
        return ChangeDisplaySettingsEx(NameOf(display), ref mode, 0, UpdateRegistry, 0) == 0;
    }

    private static unsafe string? NameOf(int display)
    {
        // Windows requires the struct's size to be filled in before the call.
        var device = new Device { Size = (uint)sizeof(Device) };
        return EnumDisplayDevices(null, (uint)display, ref device, 0) ? new string(device.Name) : null;
    }

    private static unsafe Mode? ReadMode(int display)
    {
        var mode = new Mode { Size = (ushort)sizeof(Mode) };
        return NameOf(display) is { } name && EnumDisplaySettings(name, CurrentSettings, ref mode) ? mode : null;
    }

    [LibraryImport("user32", EntryPoint = "EnumDisplayDevicesW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool EnumDisplayDevices(string? device, uint number, ref Device found, uint flags);

    [LibraryImport("user32", EntryPoint = "EnumDisplaySettingsW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool EnumDisplaySettings(string device, int number, ref Mode mode);

    [LibraryImport("user32", EntryPoint = "ChangeDisplaySettingsExW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ChangeDisplaySettingsEx(string? device, ref Mode mode, nint window, uint flags, nint parameter);

    /// <summary>DISPLAY_DEVICEW.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 840)]
    private unsafe struct Device
    {
        [FieldOffset(0)] public uint Size;
        /// <summary>
        /// Room for 32 UTF-16 characters; the string made from it ends at the first zero.
        /// </summary>
        [FieldOffset(4)] public fixed char Name[32];
    }

    /// <summary>DEVMODEW, as it is for displays.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 220)]
    private struct Mode
    {
        [FieldOffset(68)] public ushort Size;
        [FieldOffset(72)] public uint Fields;
        [FieldOffset(84)] public uint Orientation;
        [FieldOffset(172)] public uint Width;
        [FieldOffset(176)] public uint Height;
    }
}
