/*
 * Quick hide is kept in the model registry and read back from there, while the cursor's state is
 * kept here; both set their toolbar button along with the state. SwitchQuickHide and SetCursor
 * tell the host of the change, CloseQuickHide doesn't.
 */
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Ui;

/// <summary>The modes that change how a part is chosen: quick hide and the cursor.</summary>
internal sealed class TapModes(UIFunction toolbar)
{
    public bool isCursor { get; private set; }

    /// <summary>
    /// Without a registry this reads as off, so CloseQuickHide then does nothing.
    /// </summary>
    private static bool IsQuickHide => ModelControll.instance?.isHideChoose == true;

    public void SwitchQuickHide()
    {
        var isOn = !IsQuickHide;
        if (isOn) FirstUseTips.ExplainQuickHide();
        SetQuickHide(isOn);
        ToolbarMessages.Send(isOn ? "OpenQuickHide" : "CloseQuickHide");
    }

    public void CloseQuickHide()
    {
        if (IsQuickHide) SetQuickHide(false);
    }

    public void SetCursor(bool isOn)
    {
        isCursor = toolbar.Canvas.CursorBtn.Drawn.Selected = isOn;
        if (isOn) CursorModePanelCtrl.Instance.ShowCursor();
        else CursorModePanelCtrl.Instance.HideCursor();
        ToolbarMessages.Send(isOn ? "OpenCursorMode" : "CloseCursorMode");
    }

    private void SetQuickHide(bool isOn)
    {
        if (ModelControll.instance is { } registry) registry.isHideChoose = isOn;
        toolbar.Canvas.QuickHideBtn.Drawn.Selected = isOn;
        EngineLog.Write($"速隐模式状态： {(isOn ? "true" : "false")}");
    }
}
