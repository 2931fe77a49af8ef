using System.Diagnostics;
using System.Text;

namespace Osmer.Engine;

/// <summary>
/// The turn to read, change and write a file that several programs share. Who has it has made the file "….lock": of several that try, only one can,
/// also on a network drive, where the system's own locks may hold for one computer alone.
/// </summary>
/// <remarks>The content server has this source too, so it needs nothing beside it but <see cref="InTheWay"/>.</remarks>
internal sealed class FileTurn : IDisposable
{
    private const int LongestPause = 10, TriesBeforeDoubt = 20;

    /// <summary>Nothing that is done in a turn takes so long: the program, or its computer, has died in it.</summary>
    private static readonly TimeSpan LongestTurn = TimeSpan.FromSeconds(10);

    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    private readonly string path;
    private readonly string sign = Guid.NewGuid().ToString("N");

    private FileTurn(string path) => this.path = path;

    /// <summary>Waits for the others, who need some milliseconds. Whoever has the turn must not take it again.</summary>
    /// <exception cref="IOException">The folder can't be written, or the file is never free; so does <see cref="UnauthorizedAccessException"/>.</exception>
    public static FileTurn Take(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var turn = new FileTurn(file + ".lock");
        var begin = Stopwatch.GetTimestamp();
        for (var tries = 1; !turn.IsTaken(); tries++)
        {
            if (Stopwatch.GetElapsedTime(begin) > LongestWait) throw new IOException($"Another program keeps '{file}'.");
#pragma warning disable RS0030 // What is to be written must not be made from what another one is about to replace.
            Thread.Sleep(Random.Shared.Next(1, LongestPause));
#pragma warning restore RS0030
            if (tries % TriesBeforeDoubt == 0 && SignIn(turn.path) is { } holder && AgeOf(turn.path) > LongestTurn) End(turn.path, holder);
        }

        return turn;
    }

    public void Dispose()
    {
        try
        {
            // A computer that slept may have been taken for dead.
            if (SignIn(path) == sign) File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // What was to be written is written, and others soon take this turn for dead.
        }
    }

    /// <summary>Nothing when nobody has the turn.</summary>
    private static string? SignIn(string path)
    {
        try
        {
            using var reader = new StreamReader(OrdinaryFile.OpenShared(path));
            return reader.ReadToEnd();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>By the clock of the drive: those of other computers may be wrong. Once that was set back, what is left from before lies in the future, and is as old.</summary>
    private static TimeSpan AgeOf(string path)
    {
        var now = new FileInfo($"{path}.{Guid.NewGuid():N}.new");
        now.Create().Dispose();
        var (time, file) = (now.LastWriteTimeUtc, new FileInfo(path));
        now.Delete();
        return file.Exists ? (time - file.LastWriteTimeUtc).Duration() : TimeSpan.Zero;
    }

    /// <summary>Of those who wait only one ends a dead turn, or the second would end the new turn of the first.</summary>
    private static void End(string path, string holder)
    {
        try
        {
            // A temporary file by its name: a later start deletes it.
            Guid.TryParseExact(holder, "N", out var mark);
            new FileStream($"{path}.{mark:N}.new", FileMode.CreateNew).Dispose();
            File.Delete(path);
        }
        catch (IOException)
        {
            // Another one does it.
        }
    }

    private bool IsTaken()
    {
        const int Exists = 17, ExistsOnWindows = unchecked((int)0x80070050);
        try
        {
            using var file = new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
            try { file.Write(Encoding.ASCII.GetBytes(sign)); }
            catch (IOException)
            {
                File.Delete(path);
                throw;
            }

            return true;
        }
        catch (IOException error) when (error.HResult is Exists or ExistsOnWindows)
        {
            InTheWay.SetAside(path);
            return false;
        }
        catch (UnauthorizedAccessException) when (OperatingSystem.IsWindows() && File.Exists(path))
        {
            // It is being deleted.
            return false;
        }
    }
}
