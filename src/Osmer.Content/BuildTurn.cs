using System.Runtime.Versioning;

namespace Osmer.Content;

/// <summary>The right of one build to work in a folder while no other does. Where nobody may write it is only looked whether everything is there.</summary>
internal sealed class BuildTurn : IDisposable
{
    private readonly FileStream? file;

    private BuildTurn(string root, FileStream? file) => (Root, this.file) = (root, file);

    /// <summary>The folder in which "content" and "build" lie.</summary>
    public string Root { get; }

    public bool CanWrite => file is not null;

    /// <summary>Waits until no other build of this kind works there.</summary>
    public static async Task<BuildTurn> TakeAsync(string root, string name, CancellationToken cancel)
    {
        var path = Path.Combine(root, "build", name);
        while (true)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                var file = Engine.SafeFile.OpenInPlace(path, FileMode.OpenOrCreate, FileShare.None);
                if (!OperatingSystem.IsWindows()) KeepFromReaders(file);
                return new BuildTurn(root, file);
            }
            catch (IOException error) when (IsTaken(error))
            {
                await Task.Delay(100, cancel).ConfigureAwait(false);
            }
            catch (Exception error) when (error is UnauthorizedAccessException || IsReadOnly(error))
            {
                return new BuildTurn(root, null);
            }
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>Whoever can open the file could hold up all others, so only who may write to its folder may.</summary>
    [UnsupportedOSPlatform("windows")]
    private static void KeepFromReaders(FileStream file)
    {
        const UnixFileMode Own = UnixFileMode.UserRead | UnixFileMode.UserWrite, Group = UnixFileMode.GroupRead | UnixFileMode.GroupWrite, Others = UnixFileMode.OtherRead | UnixFileMode.OtherWrite;
        var folder = File.GetUnixFileMode(Path.GetDirectoryName(file.Name)!);
        var access = Own | (folder.HasFlag(UnixFileMode.GroupWrite) ? Group : 0) | (folder.HasFlag(UnixFileMode.OtherWrite) ? Others : 0);
        try
        {
            if (File.GetUnixFileMode(file.SafeFileHandle) != access) File.SetUnixFileMode(file.SafeFileHandle, access);
        }
        catch (UnauthorizedAccessException)
        {
            // Another account has made it, and sees to it.
        }
    }

    private static bool IsTaken(IOException error)
    {
        const int WouldBlock = 11, WouldBlockOnMac = 35, WindowsSharing = unchecked((int)0x80070020);
        return error.HResult is WouldBlock or WouldBlockOnMac or WindowsSharing;
    }

    private static bool IsReadOnly(Exception error)
    {
        const int ReadOnlyDisk = 30, WindowsWriteProtected = unchecked((int)0x80070013);
        return error is IOException { HResult: ReadOnlyDisk or WindowsWriteProtected };
    }
}
