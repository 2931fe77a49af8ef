namespace Osmer.Viewer.Ui;

/// <summary>Holds the language of the viewer's texts, and tells everyone who shows texts when it was set.</summary>
public sealed class MultiLanguageSystem
{
    private readonly List<Action> listeners = [];

    public static MultiLanguageSystem Instance => ViewerContext.Current.Shared<MultiLanguageSystem>();

    public Language CurrentLanguage { get; private set; } = Language.Language_CN;

    /// <summary>The action runs each time a language is set, also when it is the current one.</summary>
    public void AddUpdateListener(Action update) => listeners.Add(update);

    public void RemoveUpdateListener(Action update) => listeners.Remove(update);

    /// <summary>"en" is English, anything else Chinese.</summary>
    public void SetLanguage(string? language)
    {
        osmer_log.osmer_write_log($"当前语言是---{language}");
        CurrentLanguage = language == "en" ? Language.Language_EN : Language.Language_CN;
        foreach (var listener in listeners.ToArray())
            Guard.Run(listener, "a change of the language");
    }

    /// <summary>The language's name in requests to the servers.</summary>
    public string GetApiLanguage() => CurrentLanguage == Language.Language_EN ? "en_us" : "zh_cn";
}
