namespace Osmer.Core;

/// <summary>Carries messages inside the viewer to every service that has asked for their type.</summary>
public sealed class Messenger
{
    private readonly List<(MsgType Type, Action Handler, string Service)> listeners = [];

    private static Messenger Current => ViewerContext.Current.Shared<Messenger>();

    public static void AddListener(MsgType eventType, Action handler, string ServiceName) => Current.listeners.Add((eventType, handler, ServiceName));

    public static void Broadcast(MsgType eventType)
    {
        foreach (var listener in Current.listeners.FindAll(known => known.Type == eventType)) Guard.Run(listener.Handler, listener.Service);
    }
}
