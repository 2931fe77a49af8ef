namespace Osmer.Core.Languages;

/// <summary>Holds the texts of the interface in the present language, and tells everyone who shows texts when the language was set.</summary>
public sealed class MultiLanguageSystem
{
    private readonly List<Action> listeners = [];
    private LanguageTables tables = LanguageTables.Empty;
    private LanguageTables before = LanguageTables.Empty;

    public MultiLanguageSystem() => SetLanguage("cn");

    /// <summary>Speaks Chinese until the host says otherwise.</summary>
    public static MultiLanguageSystem Instance => ViewerContext.Current.Shared<MultiLanguageSystem>();

    public Language CurrentLanguage { get; private set; }

    /// <summary>The action runs each time a language is set, also when it is the current one.</summary>
    public void AddUpdateListener(Action update) => listeners.Add(update);

    public void RemoveUpdateListener(Action update) => listeners.Remove(update);

    /// <summary>"en" is English, anything else Chinese.</summary>
    public void SetLanguage(string? language)
    {
        osmer_log.osmer_write_log($"当前语言是---{language}");
        SetLanguage(language == "en" ? Language.Language_EN : Language.Language_CN);
    }

    /// <summary>Reads both tables before anything changes, so that no text is half in one language and half in the other.</summary>
    public void SetLanguage(Language language)
    {
        var folder = Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig");
        try
        {
            (before, tables) = (tables, LanguageTables.Read(folder, language));
        }
        catch (Exception error) when (error is IOException or FormatException or UnauthorizedAccessException)
        {
            // Texts in the wrong language are still better than none.
            EngineLog.Error(error, $"reading the texts of {language} in '{folder}'");
        }

        CurrentLanguage = language;
        foreach (var listener in listeners.ToArray())
            Guard.Run(listener, "a change of the language");
    }

    /// <summary>The text of a number, empty when there is none.</summary>
    public string GetTxtContent(int id)
    {
        if (tables.Texts.TryGetValue(id, out var text)) return text.Content;
        osmer_log.error_log($"不存在textContent id:{id}");
        return "";
    }

    /// <summary>What a text from before the last change of the language says now, for those who were handed it without its number. Others stay as they are.</summary>
    public string SayAnew(string text)
    {
        foreach (var known in before.Texts.Values)
        {
            if (FillingOf(known.Content, text) is { } filling && tables.Texts.TryGetValue(known.ID, out var anew))
                return anew.Content.Replace("{0}", filling.Length > 0 ? SayAnew(filling) : "");
        }

        return text;
    }

    public TextData? GetTextData(int id)
    {
        if (tables.Texts.TryGetValue(id, out var text)) return text;
        osmer_log.error_log($"不存在text id:{id}");
        return null;
    }

    public StyleData? GetStyleData(string styleName)
    {
        if (tables.Styles.TryGetValue(styleName, out var style)) return style;
        osmer_log.error_log($"不存在Style name:{styleName}");
        return null;
    }

    /// <summary>The language of the device, as far as the viewer speaks it.</summary>
    [Offered]
    public Language GetDefaultLanguage() => LanguageOf(Device.Current.Locale);

    /// <summary>Chinese for every Chinese locale, such as "zh_TW"; English for all others.</summary>
    public static Language LanguageOf(string locale) => locale.Split('_', '-')[0] == "zh" ? Language.Language_CN : Language.Language_EN;

    /// <summary>The language's name in requests to the servers.</summary>
    public string GetApiLanguage() => CurrentLanguage == Language.Language_EN ? "en_us" : "zh_cn";

    /// <summary>What fills the gap of a known text, if it has one; nothing when the text is another. Without words on both sides of its gap it could be any.</summary>
    private static string? FillingOf(string known, string text)
    {
        if (known == text) return "";
        return known.Split("{0}") is [{ Length: > 0 } start, { Length: > 0 } end] && text.Length >= start.Length + end.Length
            && text.StartsWith(start, StringComparison.Ordinal) && text.EndsWith(end, StringComparison.Ordinal) ? text[start.Length..^end.Length] : null;
    }
}
