namespace Osmer.Viewer.Core;

/// <summary>Says which edition this is, and keeps what the main menu of the desktop edition left to do.</summary>
public sealed class MainRoot : Component
{
    public static MainRoot? Instance => ViewerContext.Current.SceneSingleton<MainRoot>();

    /// <summary>Its name is also the version of the settings file, so it must never change for an edition.</summary>
    public MainConfig mainConfig => MainConfig.Null;

    public Action? BackFirstAction { get; private set; }

    public Action? CancelAction { get; private set; }

    public void SetFirstPageAction(Action? action) => BackFirstAction = action;

    public void SetCancelFirstPageAction(Action? action) => CancelAction = action;

    /// <summary>Writes info lines whatever the print-log setting says.</summary>
    public void StartInitPCMainroot() => osmer_log.SetFixPrint = true;

    /// <summary>The main menu's way home; this edition has none and asks nothing.</summary>
    public void ShowBackHomePanel(Action? confirm = null, Action? cancel = null)
    {
    }

    public void ShowMainView()
    {
    }
}
