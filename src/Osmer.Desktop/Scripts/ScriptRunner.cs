using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>Plays a script line by line; what a line does is a step routine that others can add.</summary>
public sealed class ScriptRunner(World world)
{
    private readonly Dictionary<string, Func<ScriptLine, IEnumerator<Step?>>> commands = [];
    private string file = "";
    private string[] lines = [];

    public bool IsRunning { get; private set; }

    /// <summary>Where the script lies.</summary>
    public string Folder => Path.GetDirectoryName(Path.GetFullPath(file))!;

    /// <summary>The first line that failed, told with its number; null while all is well.</summary>
    public string? Failure { get; private set; }

    /// <summary>Whether frames should take their real time, for something outside the frame is awaited.</summary>
    public bool WaitsForOutside { get; set; }

    public void Add(string command, Func<ScriptLine, IEnumerator<Step?>> run) => commands[command] = run;

    /// <summary>Adds a command that is done at once.</summary>
    public void Add(string command, Action<ScriptLine> run) => commands[command] = line =>
    {
        run(line);
        return Nothing();
    };

    /// <summary>Takes the script to play; false, with a failure, when its file can't be read.</summary>
    public bool Read(string path)
    {
        try
        {
            (file, lines) = (path, OrdinaryFile.ReadAllLines(path));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Failure = $"The script '{path}' can't be read: {error.Message}";
            EngineLog.Error(Failure);
            return false;
        }
    }

    public void Play()
    {
        IsRunning = true;
        world.Routines.Start(this, PlayLines(file));
    }

    /// <summary>Lets a command do other lines; the first that fails ends the script.</summary>
    public IEnumerable<Step?> Do(params IEnumerable<string> texts)
    {
        foreach (var text in texts)
        {
            var line = new ScriptLine(0, text);
            using var steps = commands[line.Command](line);
            while (steps.MoveNext()) yield return steps.Current;
        }
    }

    private static IEnumerator<Step?> Nothing()
    {
        yield break;
    }

    private IEnumerator<Step?> PlayLines(string path)
    {
        var number = 0;
        foreach (var text in lines)
        {
            number++;
            if (string.IsNullOrWhiteSpace(text) || text.TrimStart().StartsWith('#')) continue;
            var line = new ScriptLine(number, text.TrimStart());
            using var steps = Begin(path, line);
            while (Failure is null && Next(path, line, steps)) yield return steps.Current;
            if (Failure is not null) break;
        }

        IsRunning = false;
    }

    private IEnumerator<Step?> Begin(string path, ScriptLine line)
    {
        try
        {
            if (!commands.TryGetValue(line.Command, out var run)) throw new ScriptError($"there is no command '{line.Command}'");
            return run(line);
        }
        catch (Exception exception)
        {
            Fail(path, line, exception);
            return Nothing();
        }
    }

    private bool Next(string path, ScriptLine line, IEnumerator<Step?> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Fail(path, line, exception);
            return false;
        }
    }

    private void Fail(string path, ScriptLine line, Exception exception)
    {
        var reason = exception is ScriptError ? exception.Message : exception.ToString();
        Failure = $"{path}:{line.Number}: {line.Text}: {reason}";
        EngineLog.Error(Failure);
    }
}
