using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Tints the picture of a button by whether its tool is on.</summary>
public static class ChangeBtnState
{
    [Offered]
    public static void SetButtonOpenOrClose(PanelButton? button, bool isActive)
    {
        if (button is null)
        {
            osmer_log.error_log(" button is null");
            return;
        }

        var theme = UiSystem.Of(button.World).Theme;
        if (button.Drawn.IconObject is { } icon) icon.Colour = theme.Role(isActive ? "accent" : "icon");
        else button.Drawn.Fill = theme.Role(isActive ? "accent" : "clear");
    }
}
