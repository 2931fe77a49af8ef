namespace Osmer.Ui;

/// <summary>The kinds of things that happen to an object.</summary>
public enum EventKind
{
    Click,
    Press,
    Release,
    DragStart,
    DragMove,
    DragEnd,
    Enter,
    Exit,
    FocusIn,
    FocusOut,

    /// <summary>The value changed: a toggle, a text, a slider, a scroll position.</summary>
    Changed,

    /// <summary>Enter was pressed in a field.</summary>
    Submit,

    /// <summary>An item of a list was clicked; it comes as the event's data.</summary>
    ClickItem,

    /// <summary>A link in a text was clicked; its address comes as the event's data.</summary>
    ClickLink,

    /// <summary>A control was clicked that can't be used now.</summary>
    Refused,

    /// <summary>A key was pressed while the object had the focus; whoever stops the event has used the key up.</summary>
    Key,
}
