/*
 * Fills the settings page once, in the constructor, from kept preferences and the flags in Set,
 * and wires each control to the host. Choices, switches and the slider get their starting state
 * before their handlers are added, so showing it sends nothing. After that the buttons' own
 * Selected holds the state, and commands are put together from it at the moment of a click.
 */
using Osmer.Core;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>The settings that the host app keeps for the viewer; each change goes there as a command.</summary>
internal sealed class SettingsPage
{
    private readonly UiComponent page;
    private readonly HostScreens screens;

    public SettingsPage(UiComponent page, HostScreens screens)
    {
        (this.page, this.screens) = (page, screens);
        var (host, kept) = (screens.Host, screens.Preferences);
        AddChoice(["cn", "en"], kept.IsEnglish ? "en" : "cn", language => host.Command("SetLanguage", language));
        AddChoice(["SetBgBlack", "SetBgGray", "SetBgWhite"], kept.Background, command => host.Command(command, ""));
        var light = page.Require<UiSlider>("light");
        light.Value = kept.Light;
        light.OnChanged.Add(() => host.Command("SetLightValue", $"{light.Value:0}"));
        AddSwitch("memory", Set.isLowMemory(), _ => SendQuality());
        AddSwitch("quality", Set.isLowQuality(), _ => SendQuality());
        AddSwitch("power", Set.isLowPower(), _ => SendQuality());
        AddSwitch("developer", kept.IsDeveloper, ShowForDevelopers);
        AddSwitch("log", Set.isPrintLog(), _ => host.Command("RNSetLOG", Flag("log")));
        screens.OfferPanel(Named("viewerSettings"), Viewer.Ui.Stack.UIPanelType.Set_PC);
        page.GetController("Developer")!.SelectedIndex = kept.IsDeveloper ? 1 : 0;
    }

    /// <summary>
    /// Goes to no command: the preference is stored first, so that Refresh already finds the new
    /// value.
    /// </summary>
    private void ShowForDevelopers(bool isOn)
    {
        screens.Preferences.IsDeveloper = isOn;
        screens.Refresh();
    }

    /// <summary>
    /// The three flags travel together, so a click on one also reads the other two. With only
    /// memory on the data is "true,false,false".
    /// </summary>
    private void SendQuality() => screens.Host.Command("RNSetQulity", $"{Flag("memory")},{Flag("quality")},{Flag("power")}");

    /// <summary>
    /// Exactly one of the names is selected after a click, and clicking the chosen one sends its
    /// command again. If chosen matches no name, none begins selected.
    /// </summary>
    private void AddChoice(string[] names, string chosen, Action<string> choose)
    {
        foreach (var name in names)
        {
            Named(name).Selected = name == chosen;
            Named(name).OnClick.Add(() =>
            {
                foreach (var other in names) Named(other).Selected = other == name;
                choose(name);
            });
        }
    }

    /// <summary>
    /// Relies on the button having changed its own Selected before this handler reads it.
    /// </summary>
    private void AddSwitch(string name, bool isOn, Action<bool> changed)
    {
        var button = Named(name);
        button.Selected = isOn;
        button.OnClick.Add(() => changed(button.Selected));
    }

    private string Flag(string name) => Named(name).Selected ? "true" : "false";

    private UiButton Named(string name) => page.Require<UiButton>(name);
}
