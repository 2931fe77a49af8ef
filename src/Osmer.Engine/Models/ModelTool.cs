using System.ComponentModel;
using System.Diagnostics;

namespace Osmer.Engine;

/// <summary>Has a program of its own read a model: a damaged file can end that, but not the viewer.</summary>
internal static class ModelTool
{
    private const string Reader = "Osmer.ModelReader";

    /// <summary>What one model may cost, in bytes.</summary>
    private const long MostMemory = 4L << 30, MostWritten = 1L << 30;

    /// <summary>In milliseconds; too short for the reader to take much more than it may.</summary>
    private const int BetweenLooks = 20;

    private static readonly TimeSpan MostWork = TimeSpan.FromSeconds(60);

    /// <summary>The model in the form of the reader's library, with triangles and metres.</summary>
    /// <param name="path">The file; those that it names are looked for beside it.</param>
    public static ModelDump Read(string path)
    {
        var folder = Directory.CreateTempSubdirectory("osmer-model-");
        try
        {
            var dump = new FileInfo(Path.Combine(folder.FullName, "model.assbin"));
            if (Run(Path.GetFullPath(path), dump) is { } reason) throw new InvalidDataException($"{Path.GetFileName(path)} can't be read as a model: {reason}");
            return new ModelDump(OrdinaryFile.ReadAllBytes(dump.FullName));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Why it can't be read, or nothing.</summary>
    private static string? Run(string path, FileInfo dump)
    {
#pragma warning disable RS0030 // A file that brings its reader down must not take the viewer along.
        using var reader = Process.Start(Command(path, dump.FullName))!;
#pragma warning restore RS0030
        // At once: a full pipe that nobody empties would hold the reader up.
        var errors = reader.StandardError.ReadToEndAsync();
        while (!reader.WaitForExit(BetweenLooks))
        {
            if (Excess(reader, dump) is not { } excess) continue;
            reader.Kill();
            reader.WaitForExit();
            return excess;
        }

        if (reader.ExitCode == 0) return null;
#pragma warning disable RS0030 // The reader has ended, and with it what it writes.
        return errors.GetAwaiter().GetResult().Trim() is { Length: > 0 } told ? told : $"the reader ended with {reader.ExitCode}";
#pragma warning restore RS0030
    }

    /// <summary>The reader lies beside this program. An installed .NET runs both, or each is a program for itself.</summary>
    private static ProcessStartInfo Command(string path, string dump)
    {
        var reader = Path.Combine(AppContext.BaseDirectory, Reader);
        var host = Environment.ProcessPath!;
        var start = Path.GetFileNameWithoutExtension(host) == "dotnet"
            ? new ProcessStartInfo(host, [reader + ".dll", path, dump])
            : new ProcessStartInfo(OperatingSystem.IsWindows() ? reader + ".exe" : reader, [path, dump]);
        (start.RedirectStandardError, start.CreateNoWindow) = (true, true);
        // It may open no socket, and nobody will debug it.
        start.Environment["DOTNET_EnableDiagnostics"] = "0";
        return start;
    }

    private static string? Excess(Process reader, FileInfo dump)
    {
        try
        {
            reader.Refresh();
            dump.Refresh();
            return reader.WorkingSet64 > MostMemory ? "it takes too much memory"
                : reader.TotalProcessorTime > MostWork ? "it takes too long"
                : dump is { Exists: true, Length: > MostWritten } ? "it is too large"
                : null;
        }
        catch (Exception ended) when (ended is InvalidOperationException or Win32Exception)
        {
            // It has just ended.
            return null;
        }
    }
}
