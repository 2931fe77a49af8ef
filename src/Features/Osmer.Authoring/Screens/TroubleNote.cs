using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>The red note that a screen of the tool has above its buttons.</summary>
internal static class TroubleNote
{
    /// <summary>Without a text it goes.</summary>
    public static void Show(UiComponent screen, string text)
    {
        var note = screen.Require<UiComponent>("trouble");
        (note.Visible, note.Require<UiText>("text").Text) = (text.Length > 0, text);
    }
}
