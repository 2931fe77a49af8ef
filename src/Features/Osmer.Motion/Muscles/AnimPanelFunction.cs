using Osmer.Module;

namespace Osmer.Motion;

/// <summary>Makes the player's panel for a scene, and hands the commands of the animation on to it.</summary>
public sealed class AnimPanelFunction(AnimationModelView view, FunctionID fid, bool defaultEventActive) : BaseModelFunction(view, fid, defaultEventActive)
{
    private UIPanelProxy? currentUIPanelProxy;

    /// <summary>The capital letter takes slider and buttons away; the small one only ends the loop.</summary>
    private bool isForbiddenAniSlider => view.GetAnimInfoDefinition()?.IsLoop == "N";

    public override ViewChoice? Choice => ViewChoice.Of<RoleChoice>(() => Panel?.Roles, (chosen, _) => Panel?.Roles = chosen);

    private AnimPanel? Panel => currentUIPanelProxy?.GetPanel() as AnimPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => currentUIPanelProxy = UiManager.CreateUComponentAgent<AnimPanel>(this, null, true, UIDisplayArea.Left, -1);

    public override void WaitForUIInstanceAndDataLoad() =>
        currentUIPanelProxy?.UniversalPanel!.InitData(new object[] { view, SceneMessageCMD.Init, isForbiddenAniSlider });

    /// <summary>Progress comes fifty times a second, so the panel isn't shown anew for it.</summary>
    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd is SceneMessageCMD.AnimationProgress or SceneMessageCMD.AnimationState or SceneMessageCMD.SetDyeMenuActive or SceneMessageCMD.Reset)
            currentUIPanelProxy?.GetPanel()?.ReceiveMessage(cmd, para);
    }
}
