using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>The red note that a screen of the tool has above its buttons.</summary>
internal static class TroubleNote
{
    public static void Show(UiComponent screen, AuthorText text, params object[] values)
    {
        var note = screen.Require<UiComponent>("trouble");
        note.Visible = true;
        note.Say(() => note.Require<UiText>("text").Text = text.With(values));
    }

    public static void Hide(UiComponent screen) => screen.Require<UiComponent>("trouble").Visible = false;
}
