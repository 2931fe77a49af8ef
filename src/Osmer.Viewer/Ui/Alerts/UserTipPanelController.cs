using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Opens the tip with a picture; its button and the way home both end it and run what comes next.</summary>
public sealed class UserTipPanelController : BaseController
{
    private Action? EnterAction;

    public UserTipPanelController() => ViewSwitch.Current.Asked += GiveWay;

    public static UserTipPanelController Instance => ViewerContext.Current.Shared<UserTipPanelController>();

    public string Tipstr { get; private set; } = "";

    public UiPicture? TipPic { get; private set; }

    public override string GetSceneType() => "MODELS";

    public void ShowPanel(string tipstr, UiPicture? tipPic, Action? enterAction)
    {
        (Tipstr, TipPic, EnterAction) = (tipstr, tipPic, enterAction);
        SystemManager.SetSingleHomeBackEvent(HidePanel, true);
        UIManager.ShowModule<UserTipPanel>();
    }

    public override void HidePanel()
    {
        EnterAction?.Invoke();
        UIManager.HideModule<UserTipPanel>();
        SystemManager.SetSingleHomeBackEvent(HidePanel, false);
    }

    /// <summary>The tip would cover the next view, and what comes after it belongs to the view that goes.</summary>
    private void GiveWay()
    {
        EnterAction = null;
        HidePanel();
    }
}
