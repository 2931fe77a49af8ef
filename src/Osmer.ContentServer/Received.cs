using System.Security.Cryptography;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>
/// Takes in what somebody has handed on: his server's folder, laid under any name into "received". Only what grew out of one's
/// own records takes their place, no file is replaced, and no link is followed. What can't be taken in stays in "left-out".
/// </summary>
/// <param name="folder">The server's folder.</param>
/// <param name="storedFiles">Where its files lie.</param>
/// <param name="lists">Those that can be handed on.</param>
/// <param name="troubled">Hears of each folder of which something was left out.</param>
internal sealed class Received(string folder, string storedFiles, IReadOnlyList<UserRecords> lists, Action<string> troubled)
{
    /// <summary>The member that names the folder from which a record came.</summary>
    public const string From = "receivedFrom";

    private const string Uploads = "uploads";

    /// <summary>In bytes. Nobody's saved views are so large, and a file can pretend any size.</summary>
    private const long BiggestFile = 64 << 20, MostTogether = 2L << 30;

    private const int MostFiles = 50_000, MostPieces = 4_000_000, MostTold = 5;

    private readonly string leftOut = Path.Combine(folder, "left-out");

    public async Task<ReceivedFolders> TakeIn(CancellationToken ending)
    {
        var outcome = new ReceivedFolders();
        // Each is opened when its turn comes.
        foreach (var sign in TakingSign.LeftIn(leftOut))
        {
            outcome = outcome with { HasTriedAgain = true };
            await Try(sign.Sender, () => TakeInAgain(sign, ending)).ConfigureAwait(false);
            if (ending.IsCancellationRequested) return outcome;
        }

        var received = new DirectoryInfo(Path.Combine(folder, "received"));
        if (received.LinkTarget is not null)
        {
            troubled($"Nothing is taken in from '{received}': it is a link.");
            return outcome with { LeftOut = outcome.LeftOut + 1 };
        }

        foreach (var theirs in received.Exists ? received.GetDirectories() : [])
        {
            if (ending.IsCancellationRequested) break;
            await Try(theirs.Name, () => TakeIn(theirs, ending)).ConfigureAwait(false);
        }

        return outcome;

        async Task Try(string sender, Func<Task<bool>> take)
        {
            try
            {
                if (await take().ConfigureAwait(false)) return;
            }
            catch (Exception error)
            {
                troubled($"What was received from '{sender}' can't be taken in: {error.Message}");
            }

            outcome = outcome with { LeftOut = outcome.LeftOut + 1 };
        }
    }

    /// <summary>Whether that was all of it.</summary>
    private async Task<bool> TakeIn(DirectoryInfo theirs, CancellationToken ending)
    {
        InTheWay.MakeFolder(leftOut);
        var place = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(leftOut, number == 1 ? theirs.Name : $"{theirs.Name} {number}")).First(path => !Path.Exists(path));
        AllowChanges(theirs);
        using var sign = TakingSign.Lay(place, theirs.Name);
        // Of two windows only one can move it.
        try { Directory.Move(theirs.FullName, place); }
        catch (DirectoryNotFoundException) { return true; }
        return await TakeIn(sign, ending).ConfigureAwait(false);
    }

    private async Task<bool> TakeInAgain(TakingSign sign, CancellationToken ending)
    {
        using var _ = sign;
        if (sign.IsSecondTime)
        {
            troubled($"Twice the program has ended while it took in what was received from '{sign.Sender}', so that lies in '{sign.Place}' now.");
            return false;
        }

        troubled($"The program ended while it took in what was received from '{sign.Sender}', and tries once more.");
        sign.NoteTry(isSecondTime: true);
        using var end = ending.Register(() => sign.NoteTry(isSecondTime: false));
        return await TakeIn(sign, ending).ConfigureAwait(false);
    }

    private async Task<bool> TakeIn(TakingSign sign, CancellationToken ending)
    {
        var (place, sender) = (sign.Place, sign.Sender);
        try
        {
            var faults = await Copy(new DirectoryInfo(place), sender, ending).ConfigureAwait(false);
            if (faults.Count == 0) Delete(place, faults);
            if (faults.Count > 0) troubled($"Of what was received from '{sender}' this was left out, and lies in '{place}': {string.Join("; ", faults.Distinct().Take(MostTold))}.");
            return faults.Count == 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            // The disk is full or the program ends: the next start tries again.
            Directory.Move(place, Path.Combine(folder, "received", sender));
            if (error is not OperationCanceledException) throw;
            return true;
        }
    }

    /// <summary>What comes from a CD says that it can't be changed, and could be neither moved nor deleted.</summary>
    private static void AllowChanges(DirectoryInfo theirs)
    {
        if (theirs.LinkTarget is not null) return;
        var all = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (var entry in theirs.EnumerateFileSystemInfos("*", all).Prepend(theirs).Where(entry => entry.Attributes.HasFlag(FileAttributes.ReadOnly)))
            entry.Attributes &= ~FileAttributes.ReadOnly;
    }

    private static void Delete(string place, List<string> faults)
    {
        try { Directory.Delete(place, recursive: true); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { faults.Add($"what can't be deleted ({error.Message})"); }
    }

    /// <summary>Tells what is wrong with it.</summary>
    private async Task<List<string>> Copy(DirectoryInfo theirs, string from, CancellationToken ending)
    {
        if (theirs.LinkTarget is not null) return ["it is a link"];
        // Archives are unpacked into one more folder.
        if (theirs.GetFileSystemInfos("*", new EnumerationOptions()) is [DirectoryInfo { LinkTarget: null } inner] && lists.Any(list => File.Exists(Path.Combine(inner.FullName, list.FileName))))
            theirs = inner;
        var (faults, joining) = (new List<string>(), new List<(UserRecords List, List<JObject> Records)>());
        foreach (var list in lists)
        {
            await using var file = Open(new FileInfo(Path.Combine(theirs.FullName, list.FileName)), faults);
            if (file is null) continue;
            using var reader = new StreamReader(file);
            var (records, isAll) = new RecordList(await reader.ReadToEndAsync(ending).ConfigureAwait(false), MostPieces).Read();
            if (records.RemoveAll(record => !list.CanTake(record)) > 0 || !isAll) faults.Add($"damaged records in {list.FileName}");
            foreach (var record in records) record[From] = from;
            if (records.Count > 0) joining.Add((list, records));
        }

        if (joining.Count > 0) await CopyUploads(theirs, faults, ending).ConfigureAwait(false);
        else if (faults.Count == 0) faults.Add("it holds no saved views");
        foreach (var (list, records) in joining) list.Join(records);
        return faults;
    }

    /// <summary>The records name them.</summary>
    private async Task CopyUploads(DirectoryInfo theirs, List<string> faults, CancellationToken ending)
    {
        var files = new DirectoryInfo(Path.Combine(theirs.FullName, Path.GetFileName(storedFiles)));
        var uploads = new DirectoryInfo(Path.Combine(files.FullName, Uploads));
        if (files.LinkTarget is not null || uploads.LinkTarget is not null) faults.Add("its files are a link");
        else if (uploads.Exists) await CopyAll(uploads.EnumerateFiles(), Directory.CreateDirectory(Path.Combine(storedFiles, Uploads)), faults, ending).ConfigureAwait(false);
    }

    /// <summary>All of them, or none.</summary>
    private static async Task CopyAll(IEnumerable<FileInfo> files, DirectoryInfo own, List<string> faults, CancellationToken ending)
    {
        var (made, bytes) = (new List<string>(), 0L);
        try
        {
            foreach (var theirs in files)
            {
                ending.ThrowIfCancellationRequested();
                await using var file = Open(theirs, faults);
                if (file is null) continue;
                if (made.Count == MostFiles || (bytes += file.Length) > MostTogether)
                {
                    faults.Add("there are too many files");
                    return;
                }

                var copy = Path.Combine(own.FullName, theirs.Name);
                if (File.Exists(copy))
                {
                    // Names are never given twice, so it is the same file, or a false one.
                    if (!await IsSame(file, copy, ending).ConfigureAwait(false)) faults.Add($"{theirs.Name}, which has the name of another file");
                    continue;
                }

                try { await CopyWhole(file, copy, ending).ConfigureAwait(false); }
                catch (PathTooLongException)
                {
                    faults.Add($"{theirs.Name}, whose name is too long");
                    continue;
                }

                made.Add(copy);
            }
        }
        catch
        {
            made.ForEach(File.Delete);
            throw;
        }
    }

    /// <summary>After a sudden end no half of it has the name, and theirs is deleted only when all of it is on the disk; a later start deletes what has the other name.</summary>
    private static async Task CopyWhole(FileStream file, string copy, CancellationToken ending)
    {
        using var own = new FileBeside(copy);
        await file.CopyToAsync(own.Stream, ending).ConfigureAwait(false);
        own.Place();
    }

    private static async Task<bool> IsSame(FileStream file, string copy, CancellationToken ending)
    {
        await using var own = OrdinaryFile.OpenRead(copy);
        if (own.Length != file.Length) return false;
        var (first, second) = (await SHA256.HashDataAsync(own, ending).ConfigureAwait(false), await SHA256.HashDataAsync(file, ending).ConfigureAwait(false));
        return first.SequenceEqual(second);
    }

    /// <summary>Nothing for what is missing, and for what is no ordinary file: to read it could take for ever.</summary>
    private static FileStream? Open(FileInfo file, List<string> faults)
    {
        try
        {
            // Pipes and devices have no length.
            if (file.LinkTarget is null && file.Exists && file.Length is > 0 and <= BiggestFile) return file.OpenRead();
            if (file.LinkTarget is not null || file.Exists) faults.Add($"{file.Name}, which is {(file.LinkTarget is not null ? "a link" : file.Length == 0 ? "empty" : "too large")}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            faults.Add($"{file.Name}, which can't be read");
        }

        return null;
    }
}
