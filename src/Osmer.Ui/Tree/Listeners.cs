using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Who wants to hear of one kind of event; an equal listener added twice runs once.</summary>
public sealed class Listeners
{
    private Delegate[] listeners = [];

    public bool IsEmpty => listeners.Length == 0;

    public void Add(Action listener) => AddAny(listener);

    public void Add(Action<UiEvent> listener) => AddAny(listener);

    public void Remove(Action listener) => RemoveAny(listener);

    public void Remove(Action<UiEvent> listener) => RemoveAny(listener);

    /// <summary>Replaces all listeners by one.</summary>
    public void Set(Action listener) => listeners = [listener];

    public void Set(Action<UiEvent> listener) => listeners = [listener];

    public void Clear() => listeners = [];

    internal void Call(UiEvent happened)
    {
        // The array is never changed, so a listener may add and remove others.
        foreach (var listener in listeners)
        {
            try
            {
                if (listener is Action<UiEvent> wantsEvent) wantsEvent(happened);
                else ((Action)listener)();
            }
            catch (Exception exception)
            {
                EngineLog.Error(exception, $"a listener of '{happened.Sender.Name}'");
            }
        }
    }

    private void AddAny(Delegate listener)
    {
        if (!listeners.Contains(listener)) listeners = [.. listeners, listener];
    }

    private void RemoveAny(Delegate listener) => listeners = [.. listeners.Where(known => !known.Equals(listener))];
}
