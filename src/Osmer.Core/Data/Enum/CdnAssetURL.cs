namespace Osmer.Core.Data;

/// <summary>Addresses of the delivery network, which begin with the one that the caller knows.</summary>
public static class CdnAssetURL
{
    public static string GetConfigFileUrl(string cdnUrl, string version) => $"{cdnUrl}/config/config_{version}.zip";

    [Offered]
    public static string GetHotFixFileUrl(string cdnUrl, string version) => $"{cdnUrl}/hotfix/hotfix_{version}.zip";

    [Offered]
    public static string GetResvFileUrl(string cdnUrl, string version) => GetAssetFileUrl(cdnUrl, $"resv_{version}.zip");

    public static string GetAssetFileUrl(string cdnUrl, string path) => $"{cdnUrl}/assets/{RuntimePlatformType.GetCurrentName()}/{path}";

    [Offered]
    public static string GetNoticeTxtUrl(string cdnUrl, string lang) => $"{cdnUrl}/{ForLanguage("notice", lang)}";

    [Offered]
    public static string GetUpdateTxtUrl(string cdnUrl, bool forceUpdate, string lang) => $"{cdnUrl}/{ForLanguage(forceUpdate ? "fup" : "up", lang)}";

    /// <summary>A text file that each language has for itself.</summary>
    internal static string ForLanguage(string name, string lang) => LangType.IsDefault(lang) ? $"{name}.txt" : $"{name}_{lang}.txt";
}
