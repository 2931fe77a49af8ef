using Osmer.Module;

namespace Osmer.Information;

/// <summary>Explains the 3D cursor when it is switched on for the first time.</summary>
internal static class CursorTip
{
    private const string ShownKey = "CsHelp";
    private const int TipText = 202;

    /// <summary>Goes on at once, or when the user has read the tip.</summary>
    public static void Show(Action next)
    {
        var settings = ViewerContext.Current.Settings;
        if (settings.GetInt(ShownKey) == 1)
        {
            next();
            return;
        }
        settings.SetInt(ShownKey, 1);
        UserTipTextPanelController.Instance.ShowPanel(MultiLanguageSystem.Instance.GetTxtContent(TipText), next);
    }
}
