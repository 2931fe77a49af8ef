namespace Osmer.Core;

/// <summary>The commands of the host and what the viewer does at each; one that nobody took on is logged.</summary>
public sealed class HostCommands
{
    private readonly Dictionary<ReactMessage.SceneReactMessage, Action<string>> handlers = [];

    /// <summary>Tells every command before it runs.</summary>
    public event Action<ReactMessage.SceneReactMessage>? Coming;

    public static HostCommands Current => ViewerContext.Current.Shared<HostCommands>();

    /// <summary>Takes a command on; its handler gets the command's data, empty when there is none.</summary>
    public void Register(ReactMessage.SceneReactMessage command, Action<string> handler) => handlers[command] = handler;

    internal void Run(ReactMessage.SceneReactMessage command, string data)
    {
        Guard.Raise(Coming, command, "what comes before a command of the host");
        if (!handlers.TryGetValue(command, out var handler))
        {
            NotBuiltYet.Tell($"The host's command {command}");
            return;
        }

        try { handler(data); }
        catch (Exception error) { EngineLog.Error(error, $"the host's command {command}"); }
    }
}
