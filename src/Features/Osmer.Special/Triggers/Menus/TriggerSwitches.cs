using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The three buttons for muscles, skin and pain area; each tells its new state with its command.</summary>
internal sealed class TriggerSwitches
{
    private readonly List<UiButton> buttons = [];

    public TriggerSwitches(Entity panel, Action<SceneMessageCMD, bool> tell)
    {
        Bind("Button-muscle", isLit => tell(SceneMessageCMD.CFDShowMuscle, isLit));
        Bind("Button-Skin", isLit => tell(SceneMessageCMD.CFDShowSkin, isLit));
        Bind("Button-Tengtongqu", isLit => tell(SceneMessageCMD.CFDShowTengTongQU, !isLit));

        void Bind(string name, Action<bool> switched)
        {
            var button = panel.FindDeep(name)!.Get<PanelButton>()!;
            button.OnClick.Set(() => switched(button.Drawn.Selected = !button.Drawn.Selected));
            buttons.Add(button.Drawn);
        }
    }

    /// <summary>As a point is first shown: its own muscle, no skin, and its pain area.</summary>
    public void ResetButtonStyle() => buttons.ForEach(button => button.Selected = false);
}
