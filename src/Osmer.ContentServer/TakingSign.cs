using System.Text;

namespace Osmer.ContentServer;

/// <summary>
/// Lies beside a received folder while it is being taken in. When the program ends in the middle the sign stays, and the next start tries once more;
/// but only once, for the folder may be what ended it.
/// </summary>
internal sealed class TakingSign : IDisposable
{
    private const string Ending = ".begun", SecondTime = "again";

    private readonly Lock gate = new();
    private readonly string path;

    /// <summary>No other window can open it as long as this one lives.</summary>
    private readonly FileStream file;

    private TakingSign(string path, FileMode mode) =>
        (this.path, file) = (path, new FileStream(path, mode, FileAccess.ReadWrite, FileShare.None));

    /// <summary>Where the received folder lies meanwhile.</summary>
    public string Place { get; private set; } = "";

    /// <summary>The name under which it was received.</summary>
    public string Sender { get; private set; } = "";

    public bool IsSecondTime { get; private set; }

    /// <param name="place">Where the received folder is about to lie.</param>
    public static TakingSign Lay(string place, string sender)
    {
        var sign = new TakingSign(Path.Combine(Path.GetDirectoryName(place)!, Guid.NewGuid().ToString("N") + Ending), FileMode.CreateNew) { Place = place, Sender = sender };
        try
        {
            sign.Write();
            return sign;
        }
        catch
        {
            sign.Dispose();
            throw;
        }
    }

    /// <summary>Those of programs that are gone.</summary>
    public static IEnumerable<TakingSign> LeftIn(string folder)
    {
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Ending) : [])
        {
            // What is read is emptied, and a link would lead to somebody's file.
            if (new FileInfo(path) is { Length: 0 } or { LinkTarget: not null }) continue;
            TakingSign sign;
            try { sign = new TakingSign(path, FileMode.Open); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { continue; }
            if (sign.Read()) yield return sign;
            else sign.Dispose();
        }
    }

    /// <param name="isSecondTime">False also when somebody ends the program: that is not the folder's doing.</param>
    public void NoteTry(bool isSecondTime)
    {
        lock (gate)
        {
            IsSecondTime = isSecondTime;
            if (file.CanWrite) Write();
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            // Empty it says nothing to a window that opens it before it is deleted.
            file.SetLength(0);
            file.Dispose();
            File.Delete(path);
        }
    }

    /// <summary>False when the folder is no longer at its place, or not yet.</summary>
    private bool Read()
    {
        using var reader = new StreamReader(file, Encoding.UTF8, leaveOpen: true);
        if (reader.ReadToEnd().Split('\n') is not [var place, var sender, .. var rest]) return false;
        // Both are names of folders. Whoever hands on all of his data has handed on this file too.
        (var name, Sender, IsSecondTime) = (Path.GetFileName(place), Path.GetFileName(sender), rest is [SecondTime]);
        Place = Path.Combine(Path.GetDirectoryName(path)!, name);
        return name is not ("" or "." or "..") && Directory.Exists(Place);
    }

    private void Write()
    {
        file.SetLength(0);
        file.Write(Encoding.UTF8.GetBytes($"{Path.GetFileName(Place)}\n{Sender}{(IsSecondTime ? $"\n{SecondTime}" : "")}"));
        file.Flush(flushToDisk: true);
    }
}
