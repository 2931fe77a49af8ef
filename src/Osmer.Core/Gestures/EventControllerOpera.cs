/*
 * Lets callers attach and detach gesture handlers through overloads that the compiler picks by the
 * queue's type arguments. The bodies are empty, so a call takes effect only where the subclass
 * overrides that very overload. ConcreteEventController does so for both AddController forms and,
 * with filters and removal, for queues of Vector3 and object.
 */
using System.Numerics;

namespace Osmer.Core;

/// <summary>Registers gesture handlers under the names of their own methods; by itself it does nothing.</summary>
public class EventControllerOpera
{
    /// <summary>
    /// The override in ConcreteEventController first completes a removal still pending for the same
    /// queue and method name, so the late removal can't take away the new registration.
    /// </summary>
    public virtual void AddController(EventExeQueue<Vector3, object> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
    }

    public virtual void AddController(EventExeQueue<Vector3, Vector3> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
    }

    [Offered]
    public virtual void AddControllerWithFilter(EventExeQueue<Vector3, object> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
    }

    [Offered]
    public virtual void AddControllerWithFilter(EventExeQueue<object, object> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
    }

    [Offered]
    public virtual void AddControllerWithFilter(EventExeQueue<Vector3, Vector3> queue, Action<Vector3> handler, WINDOWS_MODE mode)
    {
    }

    /// <summary>
    /// In ConcreteEventController this only starts a 0.5 second timer; until it fires the handler
    /// stays registered, and a repeated call changes nothing.
    /// </summary>
    [Offered]
    public virtual void RemoveController(EventExeQueue<Vector3, object> queue, Action<Vector3> handler)
    {
    }

    [Offered]
    public virtual void RemoveController(EventExeQueue<object, object> queue, Action<Vector3> handler)
    {
    }

    [Offered]
    public virtual void RemoveController(EventExeQueue<Vector3, Vector3> queue, Action<Vector3> handler)
    {
    }
}
