namespace Osmer.Viewer.Util;

/// <summary>Calls handlers so that one that throws is logged and costs its neighbours nothing.</summary>
public static class Guard
{
    public static void Run(Action action, string what)
    {
        try { action(); }
        catch (Exception error) { EngineLog.Error(error, what); }
    }

    /// <summary>Raises an event; every handler gets its turn.</summary>
    public static void Raise(Action? handlers, string what)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Run(handler, what);
    }

    public static void Raise<T>(Action<T>? handlers, T value, string what)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { handler(value); }
            catch (Exception error) { EngineLog.Error(error, what); }
        }
    }
}
