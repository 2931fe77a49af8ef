using System.Diagnostics;
using System.Reflection;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    private const string DeviceKey = "DeviceId";

    /// <summary>It still calls itself 10, and only the number of the build tells.</summary>
    private const int FirstWindows11 = 22000;

    /// <summary>Tells this installation from all others.</summary>
    public static string getId()
    {
        var settings = ViewerContext.Current.Settings;
        if (settings.GetString(DeviceKey).Length == 0) settings.SetString(DeviceKey, Guid.NewGuid().ToString("N"));
        return settings.GetString(DeviceKey);
    }

    /// <summary>Opens it with the program that the system has for it.</summary>
    public static void OpenFileOrFloder(string path, bool ignore)
    {
#pragma warning disable RS0030 // The user wants to see the file in the program that he has for it.
        if (!ignore) Process.Start(new ProcessStartInfo(Path.GetFullPath(path)) { UseShellExecute = true })?.Dispose();
#pragma warning restore RS0030
    }

    public static void CopyStringToClipBoard(string text) => ViewerContext.Current.World.Input.Clipboard.Text = text;

    [Offered]
    public static async Task ExcuteCmdProgram(string program, string arguments)
    {
#pragma warning disable RS0030 // Starting a program is what this is for.
        using var process = Process.Start(program, arguments);
#pragma warning restore RS0030
        await process.WaitForExitAsync().ConfigureAwait(false);
    }

    /// <summary>All that a program writes until it ends.</summary>
    public static async Task<string> GetExeOutStr(string program, string arguments = "")
    {
#pragma warning disable RS0030 // Starting a program is what this is for.
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, CreateNoWindow = true })!;
#pragma warning restore RS0030
        var output = await process.StandardOutput.ReadToEndAsync().ConfigureAwait(false);
        await process.WaitForExitAsync().ConfigureAwait(false);
        return output;
    }

    /// <summary>3 for Windows 11, 1 for Windows 8, 0 for Windows 7, and 2 for all else.</summary>
    [Offered]
    public static int GetWindowsOperatingSys() =>
        OperatingSystem.IsWindowsVersionAtLeast(10, 0, FirstWindows11) ? 3
        : OperatingSystem.IsWindowsVersionAtLeast(10) ? 2
        : OperatingSystem.IsWindowsVersionAtLeast(6, 2) ? 1
        : OperatingSystem.IsWindowsVersionAtLeast(6, 1) ? 0
        : 2;

    /// <summary>What the small program for slides tells of the drives that can be taken away.</summary>
    [Offered]
    public static async Task<string> IsHaveMoveDisk() =>
        (await GetExeOutStr(Path.Combine(AppContext.BaseDirectory, "PPT", "CheckmyDisk.exe")).ConfigureAwait(false)).ReplaceLineEndings("").Trim();

    /// <summary>The letters of all drives that can be taken away, one after the other.</summary>
    [Offered]
    public static string GetRemovedUDisk()
    {
        var letters = "";
        foreach (var drive in DriveInfo.GetDrives().Where(drive => drive is { DriveType: DriveType.Removable, IsReady: true }))
        {
            letters += drive.Name.Replace(@":\", "", StringComparison.Ordinal);
            osmer_log.error_log($"Drive {drive.Name}, Type {drive.DriveFormat} VolumeLabel {drive.Name}");
        }
        return letters;
    }

    /// <summary>Brings the singletons into being that derive directly from a type.</summary>
    [Offered]
    public static void GetChildTypesPropValue(Type parent)
    {
        foreach (var type in HeirsOf(parent)) type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)?.GetValue(null);
    }

    [Offered]
    public static void ExcuteChildTypeMethod(Type parent, string method, params object?[] arguments)
    {
        foreach (var type in HeirsOf(parent)) type.GetMethod(method)?.Invoke(Activator.CreateInstance(type), arguments);
    }

    private static IEnumerable<Type> HeirsOf(Type parent) => parent.Module.GetTypes().Where(type => type.BaseType == parent);
}
