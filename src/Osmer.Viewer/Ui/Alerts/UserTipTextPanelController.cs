using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Opens the tip in words; its button and the way home both end it and run what comes next.</summary>
public sealed class UserTipTextPanelController : BaseController
{
    private const int SortLayer = 40;

    private Action? EnterAction;

    public static UserTipTextPanelController Instance => ViewerContext.Current.Shared<UserTipTextPanelController>();

    public string Tipstr { get; private set; } = "";

    public override string GetSceneType() => "MODELS";

    [Offered]
    public void ShowPanel(string tipstr, Action? enterAction)
    {
        (Tipstr, EnterAction) = (tipstr, enterAction);
        SystemManager.SetSingleHomeBackEvent(HidePanel, true);
        if (ModuleDefined.GetInstance().GetDefinition(nameof(UserTipTextPanel)) is null)
            ModuleDefined.GetInstance().AddDefinition<UserTipTextPanel>(true, SortLayer);
        UIManager.ShowModule<UserTipTextPanel>();
    }

    public override void HidePanel()
    {
        EnterAction?.Invoke();
        UIManager.HideModule<UserTipTextPanel>();
        SystemManager.SetSingleHomeBackEvent(HidePanel, false);
    }
}
