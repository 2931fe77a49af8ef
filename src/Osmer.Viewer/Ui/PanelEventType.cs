namespace Osmer.Viewer.Ui;

/// <summary>What a function wants to hear of an object of its component.</summary>
public enum PanelEventType
{
    Onclick,
    onDragMove,
    onDragStart,
    onDragEnd,
    OnChanged,
}
