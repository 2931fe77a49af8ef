/*
 * Holds one combined delegate per event type, in a table that belongs to the viewer context
 * current at the call. The first listener of an event fixes its delegate type; later ones are
 * combined with it and run in the order of adding. A broadcast looks the delegate up, casts it to
 * the action its arguments call for, and runs it before it returns.
 */
namespace Osmer.Viewer.Models;

/// <summary>Carries the events of cutting; all callbacks of one event take the same arguments, and whoever breaks that gets an exception.</summary>
public sealed class EventCenter
{
    private readonly Dictionary<EventType, Delegate> m_EventTable = [];

    private static Dictionary<EventType, Delegate> Table => ViewerContext.Current.Shared<EventCenter>().m_EventTable;

    /// <param name="callBack">An action with up to five arguments.</param>
    public static void AddListener(EventType type, Delegate callBack)
    {
        if (Table.TryGetValue(type, out var held) && held.GetType() != callBack.GetType())
            throw new InvalidOperationException($"尝试为事件{type}添加不同类型的委托，当前事件所对应的委托是{held.GetType()}，要添加的委托是{callBack.GetType()}");
        // For the first listener held is null, and Combine returns callBack itself. A callback
        // added twice runs twice, and takes two removals.
        Table[type] = Delegate.Combine(held, callBack);
    }

    public static void RemoveListener(EventType type, Delegate callBack)
    {
        if (!Table.TryGetValue(type, out var held)) throw new InvalidOperationException($"移除监听事件错误：没有事件码{type}");
        if (held.GetType() != callBack.GetType())
            throw new InvalidOperationException($"移除监听事件错误：尝试为事件{type}移除不同类型的委托，当前事件所对应的委托为{held.GetType()}，要移除的委托是{callBack.GetType()}");
        // Remove takes out the last match, and returns null when nothing remains. The entry goes
        // then, so the next listener may bring another delegate type.
        if (Delegate.Remove(held, callBack) is { } rest) Table[type] = rest;
        else Table.Remove(type);
    }

    public static void Broadcast(EventType type) => Find<Action>(type)?.Invoke();

    public static void Broadcast<T>(EventType type, T arg1) => Find<Action<T>>(type)?.Invoke(arg1);

    [Offered]
    public static void Broadcast<T, X>(EventType type, T arg1, X arg2) => Find<Action<T, X>>(type)?.Invoke(arg1, arg2);

    [Offered]
    public static void Broadcast<T, X, Y>(EventType type, T arg1, X arg2, Y arg3) => Find<Action<T, X, Y>>(type)?.Invoke(arg1, arg2, arg3);

    [Offered]
    public static void Broadcast<T, X, Y, Z>(EventType type, T arg1, X arg2, Y arg3, Z arg4) => Find<Action<T, X, Y, Z>>(type)?.Invoke(arg1, arg2, arg3, arg4);

    [Offered]
    public static void Broadcast<T, X, Y, Z, W>(EventType type, T arg1, X arg2, Y arg3, Z arg4, W arg5) => Find<Action<T, X, Y, Z, W>>(type)?.Invoke(arg1, arg2, arg3, arg4, arg5);

    /// <summary>
    /// Without listeners this gives null and the broadcast does nothing. The arguments'
    /// compile-time types choose the action: an int sent to an Action&lt;float&gt; throws.
    /// </summary>
    private static TCallBack? Find<TCallBack>(EventType type) where TCallBack : Delegate =>
        Table.TryGetValue(type, out var held) ? held as TCallBack ?? throw new InvalidOperationException($"广播事件错误：事件{type}对应委托有不同的类型") : null;
}
