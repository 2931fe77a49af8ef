namespace Osmer.Desktop;

/// <summary>Finds the folder for what belongs to a person: settings, marks, downloads.</summary>
public static class DataFolder
{
    /// <param name="root">The program's folder. Where many share one that they can't write to, each has a folder of his own for such things.</param>
    /// <param name="named">The folder that the command line names.</param>
    /// <exception cref="IOException">Nothing can be written there; so does <see cref="UnauthorizedAccessException"/>.</exception>
    public static string Find(string root, string? named)
    {
        if (named is not null) return Tried(Path.GetFullPath(named));
        try
        {
            return Tried(Path.Combine(root, "data"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // $XDG_DATA_HOME, or its usual place.
            var own = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
            if (own.Length == 0) throw;
            return Tried(Path.Combine(own, "osmer"));
        }
    }

    /// <summary>The file stays empty: a full disk must not keep anybody from the content that is there.</summary>
    private static string Tried(string folder)
    {
        try
        {
            File.Create(Path.Combine(Directory.CreateDirectory(folder).FullName, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return folder;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The data folder '{folder}' can't be written: {error.Message}", error);
        }
    }
}
