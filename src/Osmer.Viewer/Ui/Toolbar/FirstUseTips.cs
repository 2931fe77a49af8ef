using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The tips with a picture; those that explain a mode come once in an installation.</summary>
internal static class FirstUseTips
{
    private const int CursorText = 202;
    private const int QuickHideText = 1800;
    private const int ARText = 1801;
    private const int SplitText = 1803;
    private const int CutText = 2505;
    private const float ReminderSeconds = 4;

    public static void ExplainQuickHide() => Once("QHHelp", QuickHideText, "tip-quick-hide", null);

    public static void ExplainCursor(Action? next) => Once("CsHelp", CursorText, "tip-cursor", next);

    /// <summary>The mode begins meanwhile: nothing has to be read before.</summary>
    public static void ExplainSplit(bool isOn) => Remind(isOn, "SplitHelp", SplitText);

    public static void ExplainCut(bool isOn) => Remind(isOn, "CutHelp", CutText);

    public static void AnnounceAR(UiPicture? picture, Action? next) => Show(ARText, picture, next);

    /// <summary>One line in passing, the first time. It goes with its mode.</summary>
    private static void Remind(bool isOn, string key, int text)
    {
        var words = MultiLanguageSystem.Instance.GetTxtContent(text);
        if (!isOn) Tell.EndTip(words);
        else if (IsFirst(key)) Tell.Tip(words, ReminderSeconds);
    }

    private static void Once(string key, int text, string picture, Action? next)
    {
        if (IsFirst(key)) Show(text, UIManager.Ui.Packages.FindPicture($"ui://panels/{picture}"), next);
        else next?.Invoke();
    }

    private static bool IsFirst(string key)
    {
        var settings = ViewerContext.Current.Settings;
        if (settings.GetInt(key) == 1) return false;
        settings.SetInt(key, 1);
        return true;
    }

    private static void Show(int text, UiPicture? picture, Action? next) =>
        UserTipPanelController.Instance.ShowPanel(MultiLanguageSystem.Instance.GetTxtContent(text), picture, next);
}
