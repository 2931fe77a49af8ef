namespace Osmer.Core;

/// <summary>Logs what was asked for and that nobody registered, once a run, so that a mistake in the wiring is not searched for.</summary>
public sealed class NotBuiltYet
{
    private readonly HashSet<string> told = [];

    public static void Tell(string what)
    {
        if (ViewerContext.Current.Shared<NotBuiltYet>().told.Add(what)) EngineLog.Warn($"{what}: not built yet");
    }
}
