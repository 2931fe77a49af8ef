using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>What a listener is told: who sends it, what was touched, and where.</summary>
public sealed class UiEvent(UiObject target)
{
    /// <summary>The object whose listener runs.</summary>
    public UiObject Sender { get; internal set; } = target;

    /// <summary>The object that was touched.</summary>
    public UiObject Target { get; } = target;

    /// <summary>The pointer in design units from the top left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>How far the pointer went since the last event.</summary>
    public Vector2 Movement { get; init; }

    /// <summary>The finger's id, or -1 for the mouse.</summary>
    public int Pointer { get; init; } = UiPointer.Mouse;

    /// <summary>For a release: the press has turned out to mean something else, or nothing.</summary>
    public bool IsCancelled { get; init; }

    public Key Key { get; init; }

    /// <summary>What goes with the event: the item of a list, the address of a link.</summary>
    public object? Data { get; init; }

    /// <summary>The number of the list's item that was clicked.</summary>
    public int Index { get; init; } = -1;

    public bool IsStopped { get; private set; }

    /// <summary>Keeps the event from the objects further up.</summary>
    public void Stop() => IsStopped = true;
}
