namespace Osmer.Core;

/// <summary>Marks in the stored settings: the chosen language, and the tips that the user has closed.</summary>
public static class PrefsManager
{
    public const string CloseTipI = "RightMainPanelHTipI";
    public const string CloseTipII = "RightMainPanelHTipII";
    public const string CloseTipIII = "RightMainPanelHTipIII";

    /// <summary>The stored language code; empty while the device's language decides.</summary>
    public static string langType => ViewerContext.Current.Settings.GetString("En");

    public static void SetKey(string key) => ViewerContext.Current.Settings.SetInt(key, 0);

    public static bool HasKey(string key) => ViewerContext.Current.Settings.Has(key);
}
