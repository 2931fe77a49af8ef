using System.Numerics;
using Osmer.Viewer.Pens;

namespace Osmer.Courseware;

/// <summary>Opens the right-key panel where it has something to offer, and keeps the state of its two pens.</summary>
public sealed class RKeyPanelCtrl
{
    private const int UnsupportedText = 5001;
    private const float ToastSeconds = 0.8f;

    private static readonly string[] CopiedTypes = [SceneTYPE.MODELS, "MUSCLE_ANIMATION", "BONE_Form", "BONE_SIGN", "BONE_STRUCTRURE", "START_STOP"];

    /// <summary>The pens have been closed, as at every change of page.</summary>
    public event Action? ClosePanelEvent;

    public event Action? OnRefreshUI;

    public static RKeyPanelCtrl Instance => ViewerContext.Current.Shared<RKeyPanelCtrl>();

    /// <summary>The pen that was opened from the panel, if any.</summary>
    public PenMode? OpenPen { get; private set; }

    private static IPens? Pens => ToolbarFeatures.Current.Pens;

    public bool isSupportRightKey()
    {
        if (PPTController.Instance is { } player) return player.isOpenPPT;
        var scenes = SceneManagement.instance;
        var type = FrontView.OwnScene?.SceneType ?? (scenes.CurrentSubScene ?? scenes.CurrentMainScene)?.SceneType;
        return CopiedTypes.Contains(type) && FrontView.Current?.Row is not null;
    }

    public void showRkey(Vector3 position)
    {
        if (!isSupportRightKey())
        {
            ToastManager.Instance.CreateInstanceToast(MultiLanguageSystem.Instance.GetTxtContent(UnsupportedText), ToastSeconds);
            return;
        }

        osmer_log.osmer_write_log("---打开右键面板----");
        UIManager.ShowModule(UIModuleName.RKeyPanelH, position);
    }

    public void HideRkey() => UIManager.HideModule(UIModuleName.RKeyPanelH, true);

    /// <summary>Opens a pen in place of the other one, or closes it when it is open.</summary>
    public void TogglePen(PenMode pen)
    {
        OpenPen = OpenPen == pen ? null : pen;
        Pens?.OpenOrCloseOperar(OpenPen is not null, (int)pen, isPPt: true);
        RefreshUI();
    }

    public void ClosePen()
    {
        HideRkey();
        OpenPen = null;
        Pens?.OpenOrCloseOperar(false, 0, false);
        Guard.Raise(ClosePanelEvent, "closing the pens");
    }

    public void RefreshUI() => Guard.Raise(OnRefreshUI, "refreshing the right-key panel");

    /// <summary>A click of the right button, without a drag.</summary>
    internal void OnRightClick(Vector3 position)
    {
        var player = PPTGlobal.pptPlayerPcPanel;
        // Beside a living body the gestures tell clicks on controls too. Those that lie on a page, such as a film, belong to it.
        if (EventController.Instance.isUiCover() && player is not { IsPageInFront: true }) return;
        if (player is not null) player.Ink.AfterSingleClick(() => showRkey(position));
        else showRkey(position);
    }
}
