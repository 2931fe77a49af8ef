using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The tips with a picture; those that explain a mode come once in an installation.</summary>
internal static class FirstUseTips
{
    private const int CursorText = 202;
    private const int QuickHideText = 1800;
    private const int ARText = 1801;

    public static void ExplainQuickHide() => Once("QHHelp", QuickHideText, "tip-quick-hide", null);

    public static void ExplainCursor(Action? next) => Once("CsHelp", CursorText, "tip-cursor", next);

    public static void AnnounceAR(UiPicture? picture, Action? next) => Show(ARText, picture, next);

    private static void Once(string key, int text, string picture, Action? next)
    {
        var settings = ViewerContext.Current.Settings;
        if (settings.GetInt(key) == 1)
        {
            next?.Invoke();
            return;
        }

        settings.SetInt(key, 1);
        Show(text, UIManager.Ui.Packages.FindPicture($"ui://panels/{picture}"), next);
    }

    private static void Show(int text, UiPicture? picture, Action? next) =>
        UserTipPanelController.Instance.ShowPanel(MultiLanguageSystem.Instance.GetTxtContent(text), picture, next);
}
