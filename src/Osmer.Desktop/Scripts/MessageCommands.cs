using System.Globalization;
using Osmer.Desktop.Host;
using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>What a script does as the host: gives the viewer commands and waits for what it says.</summary>
public sealed class MessageCommands(World world, HostApp host)
{
    private const float PatienceSeconds = 10, LoadSeconds = 60, RestSeconds = 1.5f;
    private readonly Dictionary<(string Name, string Text), int> timesExpected = [];
    private int firstSinceSend;

    public void AddTo(ScriptRunner runner)
    {
        host.Log.Added += message => EngineLog.Write(message.ToString());
        runner.Add("send", Send);
        runner.Add("expect", line => Expect(runner, line));
        runner.Add("ready", _ => Rest(runner));
    }

    private void Send(ScriptLine line)
    {
        firstSinceSend = host.Log.Count;
        timesExpected.Clear();
        host.Command(line.Word(0), line.After(1));
    }

    /// <summary>Looks at all messages since the last "send"; the same expectation once more waits for one more message.</summary>
    private IEnumerator<Step?> Expect(ScriptRunner runner, ScriptLine line)
    {
        var name = line.Word(0);
        var timed = line.ArgumentCount > 1 && float.TryParse(line.Word(1), NumberStyles.Float, CultureInfo.InvariantCulture, out _);
        var seconds = timed ? line.Value(1) : PatienceSeconds;
        var text = line.After(timed ? 2 : 1).Trim();
        var times = timesExpected[(name, text)] = timesExpected.GetValueOrDefault((name, text)) + 1;
        var patience = new Patience(world, seconds);
        runner.WaitsForOutside = true;
        try
        {
            while (TimesHeard(name, text) < times)
            {
                if (patience.IsOver()) throw new ScriptError($"it did not come within {seconds} s; {Came()}");
                yield return null;
            }
        }
        finally
        {
            runner.WaitsForOutside = false;
        }
    }

    /// <summary>Waits until the viewer has done what it was asked for: nothing loads, and nothing begins to for a moment, as after a change of the window.</summary>
    private IEnumerator<Step?> Rest(ScriptRunner runner)
    {
        var (patience, restsSince) = (new Patience(world, LoadSeconds), world.Clock.GameTime);
        runner.WaitsForOutside = true;
        try
        {
            while (world.Clock.GameTime - restsSince < RestSeconds)
            {
                if (Patience.IsLoading) restsSince = world.Clock.GameTime;
                if (patience.IsOver()) throw new ScriptError($"something still loads after {LoadSeconds} s");
                yield return null;
            }
        }
        finally
        {
            runner.WaitsForOutside = false;
        }
    }

    private int TimesHeard(string name, string text) => host.Log.Since(firstSinceSend).Count(message => message.FromViewer && message.Name == name && message.Holds(text));

    private string Came()
    {
        var came = host.Log.Since(firstSinceSend).Where(message => message.FromViewer).Select(message => $"{message.Name} {message.Decoded}").ToList();
        return came.Count == 0 ? "nothing came" : "these came: " + string.Join("; ", came);
    }
}
