/*
 * Takes a name for a bookmark and sends it to the viewer as the MarkName command after closing the
 * screens. The button is enabled only while the field holds more than white space, and Enter goes
 * through it.
 */
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Asks for the name that the viewer wants for a bookmark.</summary>
internal static class NamePage
{
    public static void Fill(UiComponent page, HostScreens screens)
    {
        var (field, confirm) = (page.Require<UiInput>("newName"), page.Require<UiButton>("rename"));
        confirm.Enabled = false;
        field.OnChanged.Add(() => confirm.Enabled = !string.IsNullOrWhiteSpace(field.Text));
        field.OnSubmit.Add(() => confirm.Click());
        confirm.OnClick.Add(() =>
        {
            screens.Close();
            screens.Host.Command("MarkName", field.Text);
        });
        field.RequestFocus();
    }
}
