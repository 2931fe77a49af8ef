namespace Osmer.Desktop;

/// <summary>Finds the folder for what belongs to a person: settings, marks, searched words, downloads, the log. Nobody else can enter it.</summary>
public static class DataFolder
{
    private const UnixFileMode OnlyOwner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const UnixFileMode WrittenByOthers = UnixFileMode.GroupWrite | UnixFileMode.OtherWrite;

    /// <param name="root">The program's folder. A folder "data" that is there already serves on, unless others can start the program too.</param>
    /// <param name="named">The folder that the command line names.</param>
    /// <exception cref="IOException">Nothing can be written there; so does <see cref="UnauthorizedAccessException"/>.</exception>
    public static string Find(string root, string? named)
    {
        if (named is not null) return Tried(Path.GetFullPath(named));
        var beside = Path.Combine(root, "data");
        // $XDG_DATA_HOME, or its usual place.
        var account = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        if (account.Length == 0) return Closed(Tried(beside));
        var own = Path.Combine(account, "osmer");
        if (Directory.Exists(beside) && IsWritable(beside))
        {
            if (!OthersEnter(root)) return Closed(beside);
            if (!Directory.Exists(own) && !IsTakenAlong(beside, own)) return Closed(beside);
        }

        // An account may have no home. Where neither can be written, the person hears of the usual one.
        return Closed(IsWritable(own) || !IsWritable(beside) ? Tried(own) : beside);
    }

    /// <summary>The file stays empty: a full disk must not keep anybody from the content that is there.</summary>
    private static string Tried(string folder)
    {
        try
        {
            var made = OperatingSystem.IsWindows() ? Directory.CreateDirectory(folder) : Directory.CreateDirectory(folder, OnlyOwner);
            File.Create(Path.Combine(made.FullName, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The data folder '{folder}' can't be written: {error.Message}", error);
        }
    }

    private static bool IsWritable(string folder)
    {
        try
        {
            Tried(folder);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    /// <summary>Whether each folder on the way to the program lets other accounts pass.</summary>
    private static bool OthersEnter(string root)
    {
        if (OperatingSystem.IsWindows()) return false;
        for (var folder = new DirectoryInfo(root); folder is not null; folder = folder.Parent)
            if (!folder.UnixFileMode.HasFlag(UnixFileMode.OtherExecute)) return false;
        return true;
    }

    /// <summary>Earlier versions made it open to all.</summary>
    private static string Closed(string folder)
    {
        try
        {
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(folder, OnlyOwner);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It is another's, or its disk knows no rights.
        }

        return folder;
    }

    /// <summary>Brings what lies beside a shared program to the account. Where several people have written it, each takes a copy.</summary>
    private static bool IsTakenAlong(string beside, string own)
    {
        var begun = own + Path.GetRandomFileName();
        try
        {
            Tried(begun);
            foreach (var file in new DirectoryInfo(beside)
                .EnumerateFiles("*", new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint }))
            {
                var copy = Path.Combine(begun, Path.GetRelativePath(beside, file.FullName));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                try { file.CopyTo(copy); }
                catch (UnauthorizedAccessException) { /* The settings of somebody else. */ }
            }

            Directory.Move(begun, own);
            if ((new DirectoryInfo(beside).UnixFileMode & WrittenByOthers) == 0) Directory.Delete(beside, recursive: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // On a full disk it all stays where it is.
            if (Directory.Exists(begun)) Directory.Delete(begun, recursive: true);
            return Directory.Exists(own);
        }
    }
}
