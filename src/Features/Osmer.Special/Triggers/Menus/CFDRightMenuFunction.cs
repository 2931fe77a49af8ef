/*
 * Creates CFDRightMenuPanel for the view and reaches it through a proxy, so commands and the saved
 * choice do nothing while the proxy has no such panel.
 */
using Osmer.Module;

namespace Osmer.Special;

/// <summary>Holds the panel of the three switches, and passes the view's commands on to it.</summary>
public sealed class CFDRightMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private UIPanelProxy? _currentUiPanelProxy;

    /// <summary>
    /// Setting the choice clicks only the switches that differ, so the view receives commands just
    /// for those.
    /// </summary>
    public override ViewChoice? Choice => ViewChoice.Of<TriggerChoice>(() => Panel?.Switches.Chosen, (chosen, _) => Panel?.Switches.Chosen = chosen);

    private CFDRightMenuPanel? Panel => _currentUiPanelProxy?.GetPanel() as CFDRightMenuPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<CFDRightMenuPanel>(this, ModelView, true, UIDisplayArea.Null, -1);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para) => Panel?.ReceiveMessage(cmd, para);
}
