namespace Osmer.Core;

/// <summary>The settings that the host and the user make, kept as texts under their names.</summary>
public static class Set
{
    /// <summary>A device with no more megabytes than this starts in low-memory mode, whatever was chosen.</summary>
    private const int SmallMemory = 2048;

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

    public static void rnSetLog(string flag) => Store.SetString("PrintLog", flag);

    private static bool Read(string key) => castBool(Store.GetString(key, "false"));
}
