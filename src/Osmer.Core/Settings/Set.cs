using System.Globalization;
using static Osmer.Core.ReactMessage;

namespace Osmer.Core;

/// <summary>The settings that the host and the user make, kept as texts under their names.</summary>
public static class Set
{
    public const string ColourKey = "VexaColor";
    public const string LightKey = "VexaLight";
    public const int BrightestLight = 10;

    private const string ZoomKey = "defultTouchZoomSpeed";

    /// <summary>A device with no more megabytes than this starts in low-memory mode, whatever was chosen.</summary>
    private const int SmallMemory = 2048;

    /// <summary>The backgrounds as they are stored, each with the command that sets it.</summary>
    public static IReadOnlyDictionary<string, SceneReactMessage> Backgrounds { get; } = new Dictionary<string, SceneReactMessage>
    {
        ["black"] = SceneReactMessage.SetBgBlack,
        ["gray"] = SceneReactMessage.SetBgGray,
        ["white"] = SceneReactMessage.SetBgWhite,
    };

    public static int Light => int.TryParse(Store.GetString(LightKey), out var step) ? step : BrightestLight;

    private static ISettingsStore Store => ViewerContext.Current.Settings;

    /// <summary>Only "false" and "False" are false; stored texts rely on it, the empty one included.</summary>
    public static bool castBool(string text) => text is not ("false" or "False");

    public static bool isLowMemory() => Read("LowMemory");

    public static bool isLowQuality() => Read("LowQuality");

    public static bool isLowPower() => Read("LowPower");

    public static bool isPrintLog() => Read("PrintLog");

    /// <summary>The host's three flags in one text: low memory, low quality, low power.</summary>
    public static void rnSetQulity(string text)
    {
        var flags = text.Split(',');
        if (flags.Length < 3)
        {
            EngineLog.Error($"RNSetQulity takes three flags, separated by commas; it got '{text}'.");
            return;
        }
        QualityManager.SetAppQuality(castBool(flags[0]), castBool(flags[1]), castBool(flags[2]));
        Store.SetString("LowPower", flags[2]);
        Store.SetString("LowQuality", flags[1]);
        Store.SetString("LowMemory", Device.Current.SystemMemorySize <= SmallMemory ? "true" : flags[0]);
    }

    /// <summary>The code of the stored background's theme: 1 black, 2 grey, 3 white.</summary>
    [Offered]
    public static int GetUserSettingColor() => Store.GetString(ColourKey) switch { "white" => 3, "gray" => 2, _ => 1 };

    public static void rnSetLog(string flag) => Store.SetString("PrintLog", flag);

    /// <summary>Stores what the user has chosen, and makes it hold at once.</summary>
    public static void SetExcute(ChosenSettings chosen)
    {
        if (chosen.FullScreen != ComponentConfig.FullScreen) SaveScreenMode(chosen.FullScreen);
        Store.SetString(ColourKey, chosen.Colour);
        Store.SetString(LightKey, $"{chosen.Light}");
        Store.SetString(ZoomKey, chosen.TouchZoomSpeed.ToString(CultureInfo.InvariantCulture));
        rnSetQulity($"{chosen.LowMemory},{chosen.LowQuality},{chosen.LowPower}");
        rnSetLog($"{chosen.PrintLog}");
        ApplyLook();
    }

    /// <summary>Makes all that was saved hold at the start; what never was stays as it is.</summary>
    public static void InitAppSetting()
    {
        QualityManager.SetAppQuality(isLowMemory(), isLowQuality(), isLowPower());
        ApplyLook();
        ComponentConfig.ReadScreenMode();
        if (ComponentConfig.FullScreen) ResolutionSetting.SetResolutionWithCongfig();
    }

    /// <summary>Switches full screen on or off, and keeps it so.</summary>
    public static void SaveScreenMode(bool isFullScreen)
    {
        ComponentConfig.FullScreen = isFullScreen;
        ResolutionSetting.SetResolutionWithCongfig();
        Guard.Run(ComponentConfig.WriteScreenMode, "keeping the screen mode");
    }

    private static void ApplyLook()
    {
        var bridge = VexaMessageManager.Instance;
        if (Backgrounds.TryGetValue(Store.GetString(ColourKey), out var command)) bridge?.ReactToPcMessage(command, "");
        else if (Store.Has(ColourKey)) osmer_log.error_log("SetBg color error");
        if (Store.Has(LightKey)) bridge?.ReactToPcMessage(SceneReactMessage.SetLightValue, $"{Light}");
        if (float.TryParse(Store.GetString(ZoomKey), CultureInfo.InvariantCulture, out var speed) && speed is > 0 and < 1)
            ViewerContext.Current.Neighbours.TouchSpeeds.ZoomSpeed = speed;
    }

    private static bool Read(string key) => castBool(Store.GetString(key, "false"));
}
