namespace Osmer.Engine;

/// <summary>Writes files so that a reader finds the old content or the new one, never half of it.</summary>
public static class SafeFile
{
    private const int NoSpace = 28;

    /// <summary>A temporary file that is older belongs to no write that still goes on.</summary>
    private static readonly TimeSpan LongestWrite = TimeSpan.FromMinutes(1);

    /// <summary>So long a window may need a file that it has made for a while, such as a picture on its way to the server.</summary>
    private static readonly TimeSpan LongestUse = TimeSpan.FromHours(1);

    /// <summary>Of the work that goes on here, in whatever tasks it has begun.</summary>
    private static readonly AsyncLocal<string?> OnlyFolder = new();

    /// <summary>
    /// From here on, until the calling asynchronous method ends, nothing is written outside of this folder, whatever names and links the work meets.
    /// The folder itself may be a link.
    /// </summary>
    public static void KeepWithin(string folder) => OnlyFolder.Value = Path.GetFullPath(folder);

    public static bool MayWrite(string path) => OnlyFolder.Value is not { } folder || OrdinaryFile.IsWithin(folder, path);

    /// <summary>A write failed because the device, or the user's share of it, has no room left.</summary>
    public static bool IsDeviceFull(Exception error)
    {
        const int OverQuota = 122, WindowsDiskFull = unchecked((int)0x80070070);
        return error is IOException { HResult: NoSpace or OverQuota or WindowsDiskFull };
    }

    /// <summary>The same fault for whoever writes a file by other means.</summary>
    public static IOException DeviceFull(string path) => new($"No space left on device : '{path}'", NoSpace);

    /// <summary>Keeps other windows from changing a file until the outcome is disposed, for whoever makes its new content from the old one. Not to be called within itself.</summary>
    /// <exception cref="IOException">The folder can't be written; so does <see cref="UnauthorizedAccessException"/>.</exception>
    public static IDisposable TakeTurn(string path) => FileTurn.Take(path);

    /// <summary>Takes a name for a new file, which is empty until it is written; false when the name is taken, perhaps just now by another window.</summary>
    public static bool Reserve(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            new FileStream(path, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, whoever writes the file will tell.
            return !File.Exists(path);
        }
    }

    /// <summary>Frees the name of a file without which nothing goes on, where copying has left a folder or a link that leads nowhere.</summary>
    public static void FreeName(string path) => InTheWay.SetAside(path);

    /// <summary>Makes a folder of the program's own, where copying may have left a file. A folder that a person has named is none.</summary>
    public static void MakeFolder(string path)
    {
        if (File.Exists(Path.TrimEndingDirectorySeparator(path))) EngineLog.Warn($"'{path}' is no folder, so it gets another name.");
        InTheWay.MakeFolder(path);
    }

    /// <summary>
    /// Opens a file that is written bit by bit, and so in its place. It writes to nothing else that may lie there:
    /// a link would lead to somebody's file, and a pipe would wait for its reader.
    /// </summary>
    public static FileStream OpenInPlace(string path, FileMode mode, FileShare share)
    {
        if (new FileInfo(path).LinkTarget is not null) File.Delete(path);
        FreeName(path);
        // Whoever also wants to read gets a pipe at once.
        var file = new FileStream(path, mode, FileAccess.ReadWrite, share);
        if (file.CanSeek) return file;
        file.Dispose();
        File.Delete(path);
        return new FileStream(path, mode, FileAccess.ReadWrite, share);
    }

    /// <summary>Whether a temporary file or folder was left by a window that is gone; a younger one may be in use.</summary>
#pragma warning disable RS0030 // Files have the time of the machine.
    public static bool IsLeftBehind(string path) => DateTime.UtcNow - File.GetLastWriteTimeUtc(path) > LongestUse;
#pragma warning restore RS0030

    /// <summary>Writes what must not be lost, so that it also outlives a power cut.</summary>
    public static void Write(string path, byte[] content, bool ownerOnly = false) => Write(path, ownerOnly, mustLast: true, stream => stream.Write(content));

    public static void Write(string path, string text, bool ownerOnly = false) =>
        Write(path, System.Text.Encoding.UTF8.GetBytes(text), ownerOnly);

    /// <summary>Lets the caller write piece by piece.</summary>
    /// <param name="mustLast">Nobody could make it again, so it has to outlive a power cut too.</param>
    public static void Write(string path, Action<BinaryWriter> write, bool mustLast = false) => Write(path, false, mustLast, stream =>
    {
        using var writer = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        write(writer);
    });

    /// <summary>Gives a damaged file another name, so that nobody writes over what may still be saved from it, and tells that name.</summary>
    public static string SetAside(string path)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.damaged{number}").First(name => !File.Exists(name));
        File.Move(path, aside);
        return aside;
    }

    /// <summary>Deletes the temporary files that a killed program has left in a folder and below; they may hold secrets.</summary>
    public static void DeleteLeftovers(string folder)
    {
        try
        {
            var everywhere = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
            foreach (var file in new DirectoryInfo(folder).EnumerateFiles("*.new", everywhere))
            {
                var mark = Path.GetExtension(Path.GetFileNameWithoutExtension(file.Name)).TrimStart('.');
#pragma warning disable RS0030 // Files have the time of the machine.
                if (Guid.TryParseExact(mark, "N", out _) && DateTime.UtcNow - file.LastWriteTimeUtc > LongestWrite) file.Delete();
#pragma warning restore RS0030
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"Old temporary files in '{folder}' can't be deleted: {error.Message}");
        }
    }

    private static void Write(string path, bool ownerOnly, bool mustLast, Action<FileStream> write)
    {
        if (!MayWrite(path)) throw new UnauthorizedAccessException($"'{path}' lies outside of '{OnlyFolder.Value}', where alone files are made here.");
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        if (OnlyFolder.Value is null)
        {
            Directory.CreateDirectory(folder);
        }
        else
        {
            MakeFolder(folder);
            FreeName(path);
        }

        using var file = new FileBeside(path, ownerOnly);
        write(file.Stream);
        file.Replace(mustLast);
    }
}
