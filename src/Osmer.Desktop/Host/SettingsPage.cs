/*
 * Shows the current background, language, quality and log settings on the panel's buttons and
 * sends a command to the host when one is clicked. The constructor gathers the buttons first,
 * because the Add methods find theirs in that list by name. No setting is stored here: the
 * buttons' Selected is the only state, and the quality command is read back from it.
 */
using Osmer.Core.Languages;
using System.Globalization;
using Osmer.Ui;
using Osmer.Core;

namespace Osmer.Desktop.Host;

/// <summary>The settings that the host app keeps for the viewer; each change goes there as a command.</summary>
internal sealed class SettingsPage
{
    private readonly HostApp host;
    private readonly List<UiButton> buttons;

    public SettingsPage(UiComponent panel, HostApp host, Action languageChanged)
    {
        this.host = host;
        // Taken from any depth below settingsPage, so a button may move within the layout but must
        // keep its name. Of two with the same name the first is used.
        buttons = [.. panel.Find<UiComponent>("settingsPage")!.Descendants().OfType<UiButton>()];
        AddBackgrounds(panel.Ui!.Theme.Look);
        AddLanguages(languageChanged);
        AddQuality();
        var light = panel.Find<UiSlider>("settingsPage/lightRow/light")!;
        // Sent as a whole number, written alike whatever the system's culture.
        light.OnChanged.Add(() => host.Command("SetLightValue", light.Value.ToString("0", CultureInfo.InvariantCulture)));
    }

    /// <summary>
    /// A button's name is also the command it sends, so renaming one in the layout changes what the
    /// host hears.
    /// </summary>
    private void AddBackgrounds(UiLook shown)
    {
        var choices = new[] { (Named("SetBgBlack"), UiLook.Black), (Named("SetBgGray"), UiLook.Grey), (Named("SetBgWhite"), UiLook.White) };
        foreach (var (chosen, look) in choices)
        {
            chosen.Selected = look == shown;
            chosen.OnClick.Add(() =>
            {
                foreach (var (button, _) in choices) button.Selected = button == chosen;
                host.Command(chosen.Name, "");
            });
        }
    }

    /// <summary>
    /// Any language but English shows as "cn". The host gets the command before the callback runs;
    /// the click itself leaves the other button's selection alone.
    /// </summary>
    private void AddLanguages(Action changed)
    {
        var isEnglish = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;
        foreach (var (language, selected) in (ReadOnlySpan<(string, bool)>)[("cn", !isEnglish), ("en", isEnglish)])
        {
            var button = Named(language);
            button.Selected = selected;
            button.OnClick.Add(() =>
            {
                host.Command("SetLanguage", language);
                changed();
            });
        }
    }

    private void AddQuality()
    {
        // Switches and states are paired by index, and the command lists its flags in this same
        // order: with only quality on it sends "false,true,false".
        var switches = new[] { Named("memory"), Named("quality"), Named("power") };
        var states = new[] { Set.isLowMemory(), Set.isLowQuality(), Set.isLowPower() };
        for (var i = 0; i < switches.Length; i++)
        {
            switches[i].Selected = states[i];
            switches[i].OnClick.Add(() => host.Command("RNSetQulity", string.Join(',', switches.Select(Flag))));
        }

        var log = Named("log");
        log.Selected = Set.isPrintLog();
        log.OnClick.Add(() => host.Command("RNSetLOG", Flag(log)));
    }

    private static string Flag(UiButton button) => button.Selected ? "true" : "false";

    private UiButton Named(string name) => buttons.Find(button => button.Name == name)!;
}
