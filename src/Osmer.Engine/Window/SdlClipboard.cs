using static SDL.SDL3;

namespace Osmer.Engine;

/// <summary>The system's clipboard, shared with other programs.</summary>
internal sealed class SdlClipboard : IClipboard
{
    public string Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }
}
