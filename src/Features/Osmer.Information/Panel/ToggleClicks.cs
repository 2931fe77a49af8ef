using Osmer.Ui;

namespace Osmer.Information;

/// <summary>Keeps a double tap from switching a button on and off again.</summary>
internal static class ToggleClicks
{
    /// <summary>The second tap of a double one does nothing, so its button goes back to where it was.</summary>
    public static bool IsSingleClick(UiEvent click, UiButton button)
    {
        if (click.ClickCount == 1) return true;
        button.Selected = !button.Selected;
        return false;
    }
}
