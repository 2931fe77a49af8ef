using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>Keeps what the last start told beside the person's data: who starts the program from an icon sees no terminal.</summary>
public sealed class StartLog : IDisposable
{
    public const string FileName = "last-start.log";

    /// <summary>A session of many hours must not fill the disk; why it ended comes last, and is always written.</summary>
    private const int MostLines = 20_000;

    private readonly Lock gate = new();
    private readonly StreamWriter? file;
    private int lines;

    public StartLog(string folder)
    {
        try
        {
            file = new StreamWriter(new FileStream(Path.Combine(folder, FileName), FileMode.Create, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another window of the same person has it.
            return;
        }

        EngineLog.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        lock (gate)
        {
            try
            {
                file?.Dispose();
            }
            catch (IOException)
            {
                // What a full disk has refused is tried once more, and the program must end all the same.
            }
        }
    }

    private void WriteLast(object sender, UnhandledExceptionEventArgs end) => Write(LogLevel.Error, $"{end.ExceptionObject}");

    private void Write(LogLevel level, string text)
    {
        lock (gate)
        {
            if (level != LogLevel.Error && lines++ > MostLines) return;
            try
            {
                file!.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
            }
            catch (Exception error) when (error is IOException or ObjectDisposedException)
            {
                // A full disk is told elsewhere; the program goes on without its log.
            }
        }
    }
}
