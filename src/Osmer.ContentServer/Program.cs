/*
 * Reads the arguments, starts the server, and keeps it running until Ctrl+C, writing its requests
 * to the standard output and its troubles to the error output. The exit code is 2 for arguments
 * that it can't read, 1 when the server can't start, and 0 after an ordinary end.
 */
using System.Globalization;
using System.Net.Sockets;

namespace Osmer.ContentServer;

/// <summary>Runs the server alone.</summary>
public static class Program
{
    private const string Usage = """
        Runs the content server alone, for the programs of this computer; it tells their users apart by their tokens.

          dotnet run --project src/Osmer.ContentServer -- [--data FOLDER] [--shipped FOLDER] [--port NUMBER] [--fault slow|cutoff|missing|wrongtype|silent|trickle PATH]...

        """;

    public static async Task<int> Main(string[] arguments)
    {
        // Where the environment brings languages back, numbers in files, tables and requests would else follow the user's.
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        var folder = Path.Combine("build", "server");
        string? shipped = null;
        ushort port = 8000;
        var faults = new List<(string Path, Fault Fault)>();
        // Each case cuts off what it has used, so the loop ends when nothing is left. A repeated
        // --data, --shipped or --port replaces the earlier one, while faults add up.
        for (var rest = arguments.AsSpan(); rest.Length > 0;)
        {
            switch (rest)
            {
                case ["--data", var named, ..]:
                    folder = named;
                    rest = rest[2..];
                    break;
                case ["--shipped", var named, ..]:
                    shipped = named;
                    rest = rest[2..];
                    break;
                // A number that doesn't fit, such as 70000, fails the guard and ends in the usage
                // text. TryParse has then set port to 0, which doesn't matter, as Main returns.
                case ["--port", var number, ..] when ushort.TryParse(number, out port):
                    rest = rest[2..];
                    break;
                case ["--fault", var kind, var path, ..] when Enum.TryParse<Fault>(kind, ignoreCase: true, out var fault):
                    faults.Add((path, fault));
                    rest = rest[3..];
                    break;
                default:
                    Console.Error.Write(Usage);
                    return 2;
            }
        }

        if (shipped is not null && !Directory.Exists(shipped)) return Fail($"There is no folder '{Path.GetFullPath(shipped)}' to serve. ./run --build makes build/packaged.");
        // Declared outside the try, so that the catches cover only the start, and not errors while
        // the server runs.
        Server started;
        try { started = new Server(folder, port, shipped); }
        catch (SocketException error)
        {
            return Fail(error.SocketErrorCode == SocketError.AddressAlreadyInUse
                ? $"Port {port} is taken, perhaps by this server, started before. End that one, or name another port with --port."
                : $"Port {port} can't be used: {error.Message}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Fail($"The server can't keep what it is sent: {error.Message}");
        }

        await using var server = started;
        foreach (var (path, fault) in faults) server.Faults.Set(path, fault);
        server.Asked += Console.WriteLine;
        server.Troubled += Console.Error.WriteLine;
        Console.WriteLine($"The content server answers at {server.Address} from {server.Folder}. Ctrl+C ends it.");

        // Nothing else ends the wait below; the key handler runs on another thread and completes
        // it.
        var end = new TaskCompletionSource();
        Console.CancelKeyPress += (_, press) =>
        {
            // Without this the runtime would end the process at once, and the server would not be
            // disposed as Main returns.
            press.Cancel = true;
            // A second Ctrl+C finds the task completed already, where SetResult would throw.
            end.TrySetResult();
        };
        await end.Task;
        return 0;
    }

    private static int Fail(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
