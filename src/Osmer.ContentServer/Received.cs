namespace Osmer.ContentServer;

/// <summary>Takes in what somebody has handed on: his server's folder, laid under any name into "received". Nobody's own records are replaced.</summary>
internal static class Received
{
    private const string Uploads = "uploads";

    /// <param name="folder">The server's folder.</param>
    /// <param name="storedFiles">Where its files lie.</param>
    /// <param name="records">Those that can be handed on.</param>
    /// <param name="troubled">Hears why a folder stays where it is.</param>
    public static void TakeIn(string folder, string storedFiles, IReadOnlyList<UserRecords> records, Action<string> troubled)
    {
        var received = Path.Combine(folder, "received");
        if (!Directory.Exists(received)) return;
        foreach (var theirs in Directory.GetDirectories(received))
        {
            try
            {
                // First what the records name. The names of uploads are never given twice.
                Directory.CreateDirectory(Path.Combine(storedFiles, Uploads));
                var uploads = new DirectoryInfo(Path.Combine(theirs, Path.GetFileName(storedFiles), Uploads));
                foreach (var file in uploads.Exists ? uploads.GetFiles() : []) file.MoveTo(Path.Combine(storedFiles, Uploads, file.Name), overwrite: true);
                foreach (var list in records) list.TakeIn(theirs);
                Directory.Delete(theirs, recursive: true);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                troubled($"What was received in '{theirs}' can't be taken in: {error.Message}");
            }
        }
    }
}
