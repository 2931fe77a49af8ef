/*
 * Gives InputState the values under which it keeps keys held, pressed and released, and whose
 * order it relies on.
 */
namespace Osmer.Engine;

/// <summary>The keys that the program hears, named by what is printed on them.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    /// <summary>
    /// InputState.IsEditing takes the range from Left to Backspace, except Space: a key put in
    /// between would also make later text wait a frame.
    /// </summary>
    Left, Right, Up, Down, Home, End, PageUp, PageDown, Insert, Delete,
    Escape, Enter, Tab, Space, Backspace,
    Minus, Plus, Comma, Period, Slash, Semicolon, Quote, LeftBracket, RightBracket, Backslash, Backquote,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftMeta, RightMeta,
    Keypad0, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    KeypadPlus, KeypadMinus, KeypadEnter,
}
