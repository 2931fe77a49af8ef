namespace Osmer.Engine;

/// <summary>The kinds of input that wait for the next frame.</summary>
internal enum InputEventKind
{
    TouchDown,
    TouchMove,
    TouchUp,
    TouchCancel,
    MouseMove,
    MouseDown,
    MouseUp,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Composing,
}
