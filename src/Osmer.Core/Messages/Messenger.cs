namespace Osmer.Core;

/// <summary>Carries messages inside the viewer to every service that has asked for their type.</summary>
public sealed class Messenger
{
    private readonly List<ModuleMsg> ModuleMsgs = [];

    private static List<ModuleMsg> Services => ViewerContext.Current.Shared<Messenger>().ModuleMsgs;

    public static void AddListener(MsgType eventType, Action handler, string ServiceName) => Add(eventType, handler, ServiceName);

    /// <exception cref="InvalidOperationException">The service listens to this type with another kind of handler.</exception>
    public static void AddListener<T>(MsgType eventType, Action<T> handler, string ServiceName) => Add(eventType, handler, ServiceName);

    /// <summary>Each registration hears it once, the services in the order in which they came.</summary>
    public static void Broadcast(MsgType eventType) => Tell<Action>(eventType, handler => handler());

    public static void Broadcast<T>(MsgType eventType, T argument) => Tell<Action<T>>(eventType, handler => handler(argument));

    public static void RemoveModuleMsg(string serviceName) => Services.RemoveAll(service => service.serviceName == serviceName);

    /// <param name="key">The name of the service, followed by that of the type.</param>
    /// <exception cref="InvalidOperationException">No such handler is known under the key.</exception>
    [Offered]
    public static void RemoveListener(string key, Delegate handler)
    {
        foreach (var service in Services)
        {
            if (service.Listeners.Find(known => service.serviceName + known.Type == key) is not { Handler: { } first } listener) continue;
            if (first.GetType() != handler.GetType())
                throw new InvalidOperationException($"正在尝试删除事件类型的签名不一致的侦听器 {key}. 当前侦听器类型 {first.GetType().Name} 正在删除的侦听器类型 {handler.GetType().Name}");
            service.Listeners.Remove((listener.Type, handler));
            return;
        }

        throw new InvalidOperationException($"正在尝试删除\"{key}\" 类型的侦听器  但Messenger不知道此事件类型");
    }

    [Offered]
    public static void Cleanup() => Services.Clear();

    private static void Add(MsgType type, Delegate handler, string serviceName)
    {
        var service = Services.Find(known => known.serviceName == serviceName);
        if (service is null) Services.Add(service = new ModuleMsg(serviceName, []));
        if (service.Listeners.Find(known => known.Type == type).Handler is { } first && first.GetType() != handler.GetType())
            throw new InvalidOperationException($"正在尝试为事件类型 {serviceName}{type} 添加签名不一致的侦听器. 当前侦听器的类型为 {first.GetType().Name} 正在添加的侦听器的类型为 {handler.GetType().Name}");
        service.Listeners.Add((type, handler));
    }

    private static void Tell<THandler>(MsgType type, Action<THandler> call) where THandler : Delegate
    {
        // Collected first: a handler may add or remove listeners.
        var listeners = Services.SelectMany(service => service.Listeners.Where(known => known.Type == type).Select(known => (service.serviceName, known.Handler))).ToList();
        foreach (var (service, handler) in listeners)
        {
            if (handler is THandler fitting) Guard.Run(() => call(fitting), service);
            else osmer_log.error_log($"广播发现有类型不匹配的接受者-----{service}{type}");
        }
    }

    private sealed record ModuleMsg(string serviceName, List<(MsgType Type, Delegate Handler)> Listeners);
}
