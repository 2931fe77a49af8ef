using System.Text;
using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>Keeps what the last start told beside the person's data: who starts the program from an icon sees no terminal.</summary>
public sealed class StartLog : IDisposable
{
    public const string FileName = "last-start.log";

    /// <summary>In letters: neither a session of many hours nor somebody who brings about one error after the other may fill the disk.</summary>
    private const int MostLetters = 4 << 20;

    private readonly Lock gate = new();
    private readonly StreamWriter file;
    private int letters;

    public StartLog(Stream stream)
    {
        // The usual encoding throws at half an emoji, which a message may bring or the end of the room leave.
        file = new StreamWriter(stream, new UTF8Encoding(false)) { AutoFlush = true };
        EngineLog.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    /// <summary>Nothing when another window of the same person has the file.</summary>
    public static StartLog? In(string folder)
    {
        try { return new StartLog(SafeFile.OpenInPlace(Path.Combine(folder, FileName), FileMode.Create, FileShare.Read)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return null; }
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        lock (gate)
        {
            try
            {
                file.Dispose();
            }
            catch (IOException)
            {
                // What a full disk has refused is tried once more, and the program must end all the same.
            }
        }
    }

    /// <summary>Why the program ended is written however much was told before.</summary>
    private void WriteLast(object sender, UnhandledExceptionEventArgs end)
    {
        lock (gate)
        {
            letters = 0;
            Write(LogLevel.Error, $"{end.ExceptionObject}");
        }
    }

    private void Write(LogLevel level, string text)
    {
        lock (gate)
        {
            // Half of the room is for what went wrong.
            var room = (level == LogLevel.Error ? MostLetters : MostLetters / 2) - letters;
            if (room <= 0) return;
            letters += text.Length;
            if (text.Length > room) text = text[..room] + " … No more is written of this kind.";
            try
            {
                file.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
            }
            catch (Exception error) when (error is IOException or ObjectDisposedException)
            {
                // A full disk is told elsewhere; the program goes on without its log.
            }
        }
    }
}
