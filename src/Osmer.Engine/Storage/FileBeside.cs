namespace Osmer.Engine;

/// <summary>A file that is written beside its place and comes there only whole. One that never comes there leaves nothing.</summary>
internal sealed class FileBeside : IDisposable
{
    private const int MostTries = 50, Buffer = 1 << 16;

    private readonly string place, path;
    private bool isPlaced;

    /// <param name="ownerOnly">Nobody else may read it.</param>
    public FileBeside(string place, bool ownerOnly = false)
    {
        (this.place, path) = (place, $"{place}.{Guid.NewGuid():N}.new");
        // Nothing is written into what somebody has laid there.
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, BufferSize = Buffer };
        if (ownerOnly && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Stream = new FileStream(path, options);
    }

    public FileStream Stream { get; }

    /// <summary>Puts it into its place, which must be free.</summary>
    public void Place()
    {
        End(mustLast: true);
        File.Move(path, place);
        isPlaced = true;
    }

    /// <summary>Puts it into its place, whatever lies there.</summary>
    /// <param name="mustLast">Nobody could make it again. Without this a power cut could leave an empty file in its place.</param>
    /// <param name="aside">The name that the file before it gets; without one that goes.</param>
    public void Replace(bool mustLast = true, string? aside = null)
    {
        End(mustLast);
        for (var tries = 1; !isPlaced; tries++)
        {
            try
            {
                if (aside is null) File.Move(path, place, overwrite: true);
                else File.Replace(path, place, aside);
                isPlaced = true;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && tries < MostTries && File.Exists(place) && error is IOException or UnauthorizedAccessException)
            {
                // Somebody is reading it at this moment, and Windows replaces no open file.
#pragma warning disable RS0030 // It takes some milliseconds.
                Thread.Sleep(tries);
#pragma warning restore RS0030
            }
        }
    }

    /// <summary>A part helps nobody, and would hold the last room of a full disk.</summary>
    public void Dispose()
    {
        if (isPlaced) return;
        try
        {
            Stream.Dispose();
        }
        catch (IOException)
        {
            // It tries once more to write what is left. Whoever wrote has heard why that can't be.
        }
        finally
        {
            File.Delete(path);
        }
    }

    private void End(bool mustLast)
    {
        if (mustLast) Stream.Flush(flushToDisk: true);
        Stream.Dispose();
    }
}
