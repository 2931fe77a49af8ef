using Osmer.Core;
using Osmer.Core.Languages;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>What the host remembers from start to start: the language, and under the keys of the viewer's own settings background and light.</summary>
/// <param name="locale">The system's; it decides until the person has chosen a language.</param>
public sealed class HostPreferences(ISettingsStore store, string locale)
{
    private const string LanguageCommand = "SetLanguage";
    private const string LightCommand = "SetLightValue";
    private const string DeveloperKey = "developer";

    private static readonly Dictionary<string, UiLook> Backgrounds = new()
    {
        ["SetBgBlack"] = UiLook.Black,
        ["SetBgGray"] = UiLook.Grey,
        ["SetBgWhite"] = UiLook.White,
    };

    private bool isTelling;

    public bool IsEnglish => store.Has(LanguageCommand)
        ? store.GetString(LanguageCommand) == "en"
        : MultiLanguageSystem.LanguageOf(locale) == Language.Language_EN;

    /// <summary>The command that sets the background.</summary>
    public string Background => $"{Set.Backgrounds.GetValueOrDefault(store.GetString(Set.ColourKey), ReactMessage.SceneReactMessage.SetBgBlack)}";

    public UiLook Look => Backgrounds[Background];

    public int Light => int.TryParse(store.GetString(Set.LightKey), out var step) ? step : Set.BrightestLight;

    /// <summary>Whether messages, numbers and test views are shown.</summary>
    public bool IsDeveloper
    {
        get => store.GetString(DeveloperKey) == "true";
        set => Keep(DeveloperKey, value ? "true" : "false");
    }

    /// <summary>Remembers the commands that the host gives from now on.</summary>
    public void Follow(HostApp host) => host.Log.Added += message =>
    {
        if (message.FromViewer || isTelling) return;
        if (message.Name is LanguageCommand) Keep(LanguageCommand, message.Data);
        else if (message.Name is LightCommand) Keep(Set.LightKey, message.Data);
        else if (Set.Backgrounds.FirstOrDefault(entry => $"{entry.Value}" == message.Name).Key is { } colour) Keep(Set.ColourKey, colour);
    };

    /// <summary>Sets a viewer up that has just started. That is no choice of the person's: the language goes on following the system.</summary>
    public void Tell(HostApp host)
    {
        isTelling = true;
        host.Command(LanguageCommand, IsEnglish ? "en" : "cn");
        host.Command(Background, "");
        if (store.Has(Set.LightKey)) host.Command(LightCommand, $"{Light}");
        isTelling = false;
    }

    private void Keep(string key, string value)
    {
        store.SetString(key, value);
        Guard.Run(store.Save, "keeping the host's settings");
    }
}
