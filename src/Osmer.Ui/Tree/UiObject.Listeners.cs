using System.Numerics;

namespace Osmer.Ui;

public abstract partial class UiObject
{
    private Dictionary<EventKind, Listeners>? listeners;

    public Listeners OnClick => On(EventKind.Click);

    public Listeners OnPress => On(EventKind.Press);

    public Listeners OnRelease => On(EventKind.Release);

    public Listeners OnDragStart => On(EventKind.DragStart);

    public Listeners OnDragMove => On(EventKind.DragMove);

    public Listeners OnDragEnd => On(EventKind.DragEnd);

    public Listeners OnEnter => On(EventKind.Enter);

    public Listeners OnExit => On(EventKind.Exit);

    public Listeners OnChanged => On(EventKind.Changed);

    /// <summary>Whether the object stops the pointer, though it is no control: panels do, or the body behind them would turn.</summary>
    public bool Blocks { get; set; }

    /// <summary>The body keeps clear of the object as it does of panels, though pointers reach what lies behind it.</summary>
    public bool IsKeptClear { get; set; }

    /// <summary>A picture that is looked at and drawn on in place of the body: small panels may stand over it.</summary>
    public bool Underlies { get; set; }

    /// <summary>A panel that is open only for a while says how high a bar stays at its lower edge when it goes. Without a number it belongs to its view for good.</summary>
    public float? Leaves { get; set; }

    /// <summary>Whether the object is there to be touched.</summary>
    protected virtual bool IsControl => false;

    /// <summary>Whether a pointer over the object is the interface's and not the viewer's.</summary>
    internal bool TakesPointer => Blocks || IsControl || Hears(EventKind.Click) || Hears(EventKind.Press) || Hears(EventKind.DragStart) || Hears(EventKind.DragMove);

    /// <summary>Whether a press that moves drags this object.</summary>
    internal virtual bool WantsDrag => Hears(EventKind.DragStart) || Hears(EventKind.DragMove);

    /// <summary>The listeners of one kind of event.</summary>
    public Listeners On(EventKind kind)
    {
        listeners ??= [];
        if (!listeners.TryGetValue(kind, out var list)) listeners[kind] = list = new Listeners();
        return list;
    }

    /// <summary>Removes every listener of every kind.</summary>
    public void ClearListeners()
    {
        if (listeners is null) return;
        foreach (var list in listeners.Values) list.Clear();
    }

    /// <summary>Tells the listeners of this object.</summary>
    public void Raise(EventKind kind, UiEvent happened)
    {
        happened.Sender = this;
        OnEvent(kind, happened);
        if (listeners is not null && listeners.TryGetValue(kind, out var list)) list.Call(happened);
    }

    public void Raise(EventKind kind, object? data = null) => Raise(kind, new UiEvent(this) { Data = data });

    /// <summary>Tells this object and all above it, until one stops the event.</summary>
    internal void RaiseUpwards(EventKind kind, UiEvent happened)
    {
        for (var node = this; node is not null && !happened.IsStopped; node = node.Parent)
            if (node.Enabled) node.Raise(kind, happened);
    }

    /// <summary>What the object does itself, before any listener hears of it.</summary>
    protected virtual void OnEvent(EventKind kind, UiEvent happened)
    {
    }

    /// <summary>
    /// The topmost object under a point that pointers can see; with <paramref name="takersOnly"/> only those that
    /// take the pointer, within so many units around them.
    /// </summary>
    internal UiObject? Hit(Vector2 pixel, bool takersOnly, Vector2 touchSize = default)
    {
        if (!visible || !Touchable || !Matrix3x2.Invert(ToPixels, out var back)) return null;
        var point = Vector2.Transform(pixel, back);
        var inside = Contains(point, Vector2.Zero);
        if (ClipsContent && !inside) return null;
        if (HitBelow(pixel, takersOnly, touchSize) is { } hit) return hit;
        if (!inside && touchSize != default && IsControl) inside = Contains(point, touchSize);
        return inside && (takersOnly ? TakesPointer : IsSeen) ? this : null;
    }

    private protected virtual UiObject? HitBelow(Vector2 pixel, bool takersOnly, Vector2 touchSize) => null;

    /// <summary>Whether the object draws anything that a person would say is under the pointer.</summary>
    protected virtual bool IsSeen => true;

    private bool Contains(Vector2 point, Vector2 least)
    {
        var more = new Vector2(Math.Max(0f, (least.X - width) / 2f), Math.Max(0f, (least.Y - height) / 2f));
        return point.X >= -more.X && point.Y >= Box.Top - more.Y && point.X < width + more.X && point.Y < Box.Bottom + more.Y;
    }

    private bool Hears(EventKind kind) => listeners is not null && listeners.TryGetValue(kind, out var list) && !list.IsEmpty;

    private void ForgetListeners() => listeners = null;
}
