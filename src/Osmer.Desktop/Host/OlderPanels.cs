using Osmer.Acupuncture;
using Osmer.BodyTools;
using Osmer.Information;
using Osmer.Module;
using Osmer.Teaching;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>What is open beside the body in a view without a scene, and the tools that are on there.</summary>
internal sealed class OlderPanels
{
    private readonly int tab = ModelMessageController.Instance.OpenTab;
    private readonly bool hasTree = ToolbarFeatures.Current.IsTreeOpen(), hasSplit = IsSplitOn, hasCursor = UIFunction.instance is { isCursor: true }, hasQuickHide = IsQuickHideOn;

    /// <summary>Everything beside the body was put aside.</summary>
    private readonly bool isBare = UIFunction.instance is { isMan: true };

    /// <summary>The search for points beside the trapped nerves.</summary>
    private readonly AcuSearchChoice? search = JLSearchControler.Instance.Choice;

    /// <summary>The pen in hand, and whether it draws or the body is turned. Whoever has drawn already keeps the layout.</summary>
    private readonly (int Pen, bool Draws)? pen = UIFunction.instance is { IsBrushMode: true } ? ((int)dramline.instance.currentPenMode, dramline.instance.isLock) : null;

    /// <summary>The system that has minus and plus beside it.</summary>
    private readonly int? ring = RightMenuControll.instance.Items.FirstOrDefault(item => item.isShowAddBtn)?.RightMenuData_.iconIndex;

    private static bool IsSplitOn => UIFunction.instance is { Canvas.splitBtn.Drawn.Selected: true };

    private static bool IsQuickHideOn => ModelControll.instance is { isHideChoose: true };

    public void OpenAgain()
    {
        ModelMessageController.Instance.OpenTab = tab;
        if (ring is { } system && RightMenuControll.instance.Find(system) is { isShowAddBtn: false } item) RightMenuUIcontroll.instance.ClickControllBtn(item);
        if (hasSplit && !IsSplitOn) ToolbarFeatures.Current.Run(MainTool.Split);
        if (hasCursor) UIFunction.instance?.OpenCursorMode();
        if (hasQuickHide && !IsQuickHideOn) UIFunction.instance?.OpenQuickHide();
        if (hasTree) ToolbarFeatures.Current.Run(MainTool.LeftMenu);
        JLSearchControler.Instance.Choice = search;
        if (pen is var (mode, draws)) OpenPens(mode, draws);
        if (isBare && UIFunction.instance is { isMan: false } toolbar) toolbar.ClearUIBtnClick(toolbar.Canvas.ClearButton);
    }

    private static void OpenPens(int pen, bool draws)
    {
        if (UIFunction.instance is not { IsBrushMode: false } toolbar) return;
        // The panel of the cranial nerves steps aside only when it is named.
        toolbar.EnterOrExitBrushMode(true, UIManager.GetModule<CranialNervePanel>() is { Entity: { ActiveSelf: true } panel } ? [panel] : null);
        dramline.instance.ChoosePenMode(pen);
        if (!draws) dramline.instance.OpenLock();
    }
}
