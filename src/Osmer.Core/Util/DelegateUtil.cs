namespace Osmer.Core.Util;

/// <summary>Keeps a callback from standing in a list twice.</summary>
public static class DelegateUtil
{
    /// <summary>Whether the list holds an equal callback: the same operation of the same object.</summary>
    public static bool Contains<T>(T? target, T method) where T : Delegate
    {
        foreach (var known in Delegate.EnumerateInvocationList(target))
        {
            if (known.Equals(method)) return true;
        }
        return false;
    }

    public static T? AddOnce<T>(T? target, T method) where T : Delegate =>
        Contains(target, method) ? target : (T?)Delegate.Combine(target, method);
}
