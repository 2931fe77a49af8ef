namespace Osmer.Core;

/// <summary>The commands of the host and what the viewer does at each; one that nobody took on is logged.</summary>
public sealed class HostCommands
{
    private readonly Dictionary<ReactMessage.SceneReactMessage, Action<string>> handlers = [];

    /// <summary>Those that bring another view or leave the present one; true for those that do so only when the host itself sends them.</summary>
    private readonly Dictionary<ReactMessage.SceneReactMessage, bool> openers = [];

    /// <summary>The core's own come first, so that features can replace them.</summary>
    public HostCommands() => CoreCommands.Register(this);

    /// <summary>Tells every command before it runs.</summary>
    public event Action<ReactMessage.SceneReactMessage>? Coming;

    public static HostCommands Current => ViewerContext.Current.Shared<HostCommands>();

    /// <summary>Takes a command on; its handler gets the command's data, empty when there is none. A later one replaces an earlier one, and the log says so.</summary>
    public void Register(ReactMessage.SceneReactMessage command, Action<string> handler)
    {
        if (handlers.TryGetValue(command, out var earlier))
            EngineLog.Warn($"The host's command {command}: the handler of {handler.Method.DeclaringType} replaces that of {earlier.Method.DeclaringType}");
        handlers[command] = handler;
    }

    /// <summary>The same for a command that brings another view or leaves the present one, so that whatever else has the screen makes way.</summary>
    /// <param name="onlyFromHost">Sent from within the viewer, it opens something inside the present view.</param>
    public void RegisterOpener(ReactMessage.SceneReactMessage command, Action<string> handler, bool onlyFromHost = false)
    {
        openers[command] = onlyFromHost;
        Register(command, handler);
    }

    /// <summary>Whether a command that is coming takes the screen from what has it.</summary>
    public bool TakesScreen(ReactMessage.SceneReactMessage command) => openers.TryGetValue(command, out var onlyFromHost) && !(onlyFromHost && IsLoopBack);

    /// <summary>The present command comes from within the viewer.</summary>
    internal bool IsLoopBack { get; set; }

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
