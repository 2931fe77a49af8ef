namespace Osmer.Core.Util;

/// <summary>Calls handlers so that one that throws is logged and costs its neighbours nothing.</summary>
public static class Guard
{
    public static void Run(Action action, string what)
    {
        try { action(); }
        catch (Exception error) { EngineLog.Error(error, what); }
    }

    /// <summary>Goes through a list in order; what is added meanwhile gets its turn too.</summary>
    public static void Each<T>(IReadOnlyList<T> all, Action<T> action, string what) where T : class
    {
        for (var i = 0; i < all.Count; i++)
        {
            var item = all[i];
            try { action(item); }
            catch (Exception error) { EngineLog.Error(error, $"{what} of {item.GetType().Name}"); }
        }
    }

    /// <summary>Raises an event; every handler gets its turn.</summary>
    public static void Raise(Action? handlers, string what)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers)) Run(handler, what);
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
