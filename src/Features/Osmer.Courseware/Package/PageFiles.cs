namespace Osmer.Courseware;

/// <summary>Finds the files of one page, and fetches those that only the server has.</summary>
public sealed class PageFiles(string deckFolder, string remoteFolder, int pageNum)
{
    private const int UnreadableText = 5505;

    private readonly string folder = Path.GetFullPath(Path.Combine(deckFolder, $"{pageNum}")) + Path.DirectorySeparatorChar;
    private readonly Dictionary<string, Routine> fetches = [];
    private bool hasToldTrouble;

    /// <summary>None for a name that is empty or leads out of the page's folder: a deck is foreign, and downloads are written there.</summary>
    public string? PathOf(string? fileName)
    {
        if (string.IsNullOrEmpty(fileName) || fileName.Contains('\0')) return null;
        var path = Path.GetFullPath(Path.Combine(folder, fileName.Replace('\\', '/')));
        return path.Length > folder.Length && path.StartsWith(folder, StringComparison.Ordinal) ? path : null;
    }

    /// <summary>The address of a file that the page's folder lacks; none when there is nothing to fetch, or it would come to lie where a link leads.</summary>
    public string? AddressOfMissing(string? fileName) => remoteFolder.Length > 0 && PathOf(fileName) is { } path && !File.Exists(path) && !OrdinaryFile.IsBehindLink(deckFolder, path)
        ? $"{remoteFolder}{pageNum}/{Escape(path[folder.Length..])}"
        : null;

    /// <summary>Fetches a picture that is missing; all who ask meanwhile wait for the same download.</summary>
    public Routine? FetchPicture(string? fileName)
    {
        if (AddressOfMissing(fileName) is not { } address) return null;
        if (fetches.GetValueOrDefault(address) is { IsDone: false } running) return running;
        return fetches[address] = Tick.StartTasklingInvoke(Osmer_DirFiles.DownloadImage(address, PathOf(fileName)!));
    }

    /// <summary>Reads a sound beside the frame, from the page's folder or else from the server; none when it can't be had.</summary>
    public async Task<SoundClip?> LoadSound(string? fileName)
    {
        if (PathOf(fileName) is not { } path) return null;
        try
        {
            if (AddressOfMissing(fileName) is not { } address) return await Task.Run(() => SoundClip.Read(path)).ConfigureAwait(false);
            var reply = await WebLink.Current.Get(address).ConfigureAwait(false);
            if (!reply.IsSuccess) throw new IOException(reply.Error);
            return await Task.Run(() => ReadSound(reply.Body, Path.GetExtension(path))).ConfigureAwait(false);
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            // A damaged file makes the decoders throw errors of any kind.
            EngineLog.Warn($"The sound '{fileName}' of the deck can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Tells the user once that a picture of the page in front can't be shown; those of its neighbours are tried again when they come.</summary>
    public void TellUnreadable(string fileName)
    {
        if (hasToldTrouble || PPTController.Instance?.currentSlideObj?.Files != this) return;
        hasToldTrouble = true;
        Tell.Trouble(string.Format(Tell.Text(UnreadableText), Path.GetFileName(fileName)));
    }

    internal static string Escape(string path) => string.Join('/', path.Split('/', '\\').Select(Uri.EscapeDataString));

    /// <summary>The decoders read files only.</summary>
    private static SoundClip ReadSound(byte[] bytes, string ending)
    {
        var temporary = Directory.CreateTempSubdirectory("osmer");
        try
        {
            var path = Path.Combine(temporary.FullName, "sound" + ending);
            File.WriteAllBytes(path, bytes);
            return SoundClip.Read(path).Held();
        }
        finally
        {
            temporary.Delete(recursive: true);
        }
    }
}
