/*
 * Translates SDL's key codes into the engine's keys through one table, which Make fills once.
 * Single keys are listed by hand, while letters, digits, function keys and the keypad's 1 to 9 are
 * added as rows. SdlWindow looks up key presses and releases with Find and drops those that give
 * Key.None.
 */
using SDL;
using static SDL.SDL_Keycode;

namespace Osmer.Engine;

/// <summary>Which of our keys a key of the window system is.</summary>
internal static class SdlKeys
{
    private static readonly Dictionary<SDL_Keycode, Key> Keys = Make();

    /// <summary>
    /// A code that isn't in the table gives the default value of Key, not an exception.
    /// </summary>
    public static Key Find(SDL_Keycode code) => Keys.GetValueOrDefault(code);

    private static Dictionary<SDL_Keycode, Key> Make()
    {
        // Two codes may share a key: the equals sign and the plus both become Key.Plus.
        var keys = new Dictionary<SDL_Keycode, Key>
        {
            [SDLK_LEFT] = Key.Left,
            [SDLK_RIGHT] = Key.Right,
            [SDLK_UP] = Key.Up,
            [SDLK_DOWN] = Key.Down,
            [SDLK_HOME] = Key.Home,
            [SDLK_END] = Key.End,
            [SDLK_PAGEUP] = Key.PageUp,
            [SDLK_PAGEDOWN] = Key.PageDown,
            [SDLK_INSERT] = Key.Insert,
            [SDLK_DELETE] = Key.Delete,
            [SDLK_ESCAPE] = Key.Escape,
            [SDLK_RETURN] = Key.Enter,
            [SDLK_TAB] = Key.Tab,
            [SDLK_SPACE] = Key.Space,
            [SDLK_BACKSPACE] = Key.Backspace,
            [SDLK_MINUS] = Key.Minus,
            [SDLK_EQUALS] = Key.Plus,
            [SDLK_PLUS] = Key.Plus,
            [SDLK_COMMA] = Key.Comma,
            [SDLK_PERIOD] = Key.Period,
            [SDLK_SLASH] = Key.Slash,
            [SDLK_SEMICOLON] = Key.Semicolon,
            [SDLK_APOSTROPHE] = Key.Quote,
            [SDLK_LEFTBRACKET] = Key.LeftBracket,
            [SDLK_RIGHTBRACKET] = Key.RightBracket,
            [SDLK_BACKSLASH] = Key.Backslash,
            [SDLK_GRAVE] = Key.Backquote,
            [SDLK_LSHIFT] = Key.LeftShift,
            [SDLK_RSHIFT] = Key.RightShift,
            [SDLK_LCTRL] = Key.LeftControl,
            [SDLK_RCTRL] = Key.RightControl,
            [SDLK_LALT] = Key.LeftAlt,
            [SDLK_RALT] = Key.RightAlt,
            [SDLK_LGUI] = Key.LeftMeta,
            [SDLK_RGUI] = Key.RightMeta,
            [SDLK_KP_PLUS] = Key.KeypadPlus,
            [SDLK_KP_MINUS] = Key.KeypadMinus,
            [SDLK_KP_ENTER] = Key.KeypadEnter,
            [SDLK_KP_0] = Key.Keypad0,
        };
        AddRow(SDLK_A, Key.A, 26);
        AddRow(SDLK_0, Key.Digit0, 10);
        AddRow(SDLK_F1, Key.F1, 12);
        // In SDL's codes the keypad's 0 follows its 9, so it is listed singly above.
        AddRow(SDLK_KP_1, Key.Keypad1, 9);
        return keys;

        // Counts codes and keys up together, so both enums must hold the row in the same order and
        // without gaps: from SDLK_A and Key.A, i = 2 pairs SDLK_C with Key.A + 2.
        void AddRow(SDL_Keycode first, Key firstKey, int count)
        {
            for (var i = 0; i < count; i++) keys[(SDL_Keycode)((uint)first + (uint)i)] = firstKey + i;
        }
    }
}
