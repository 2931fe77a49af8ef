/*
 * Settles on one language code and keeps it in the context's shared state. Initialize takes a
 * stored choice before the device's locale, then checks the result against the offered list; until
 * it runs, systemLang is "cn".
 */
namespace Osmer.Core;

/// <summary>Chooses the language of the program from the stored one, the device's, and those that there are.</summary>
public static class LangManager
{
    public static string systemLang => ViewerContext.Current.Shared<State>().Language;

    [Offered]
    public static void Initialize(string mainLang, IReadOnlyCollection<string>? langList)
    {
        var language = PrefsManager.langType is { Length: > 0 } stored ? stored : LanguageOf(Device.Current.Locale, mainLang);
        // Even a stored choice gives way to mainLang when the list lacks it or is null.
        ViewerContext.Current.Shared<State>().Language = langList?.Contains(language) == true ? language : mainLang;
    }

    /// <summary>
    /// Whole locales are matched first, or "zh_TW" would end as "cn"; "ja_JP" is cut to "ja" and
    /// gives "jp".
    /// </summary>
    private static string LanguageOf(string locale, string mainLang) => locale switch
    {
        "zh_TW" or "zh_HK" or "zh_MO" => "tc",
        "zh" => mainLang == "tc" ? "tc" : "cn",
        _ => locale.Split('_')[0] switch
        {
            "zh" => "cn",
            "ja" => "jp",
            "en" or "ko" or "th" or "vi" => locale[..2],
            _ => mainLang,
        },
    };

    private sealed class State
    {
        public string Language = "cn";
    }
}
