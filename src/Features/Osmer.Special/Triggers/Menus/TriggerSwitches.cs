using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The three buttons for muscles, skin and pain area; each tells its new state with its command.</summary>
internal sealed class TriggerSwitches
{
    private readonly Dictionary<SceneMessageCMD, PanelButton> buttons;

    public TriggerSwitches(Entity panel, Action<SceneMessageCMD, bool> tell)
    {
        buttons = new()
        {
            [SceneMessageCMD.CFDShowMuscle] = Button("Button-muscle"),
            [SceneMessageCMD.CFDShowSkin] = Button("Button-Skin"),
            [SceneMessageCMD.CFDShowTengTongQU] = Button("Button-Tengtongqu"),
        };
        foreach (var (command, button) in buttons) button.OnClick.Set(() => tell(command, Flip(command)));

        PanelButton Button(string name) => panel.FindDeep(name)!.Get<PanelButton>()!;
    }

    /// <summary>Turns a button, and says whether what it is for is to be shown now; the one for the pain area is lit while that is hidden.</summary>
    public bool Flip(SceneMessageCMD command)
    {
        var button = buttons[command].Drawn;
        button.Selected = !button.Selected;
        return button.Selected != (command == SceneMessageCMD.CFDShowTengTongQU);
    }

    public void SetActive(bool isActive) => buttons[SceneMessageCMD.CFDShowSkin].Entity.Parent!.SetActive(isActive);

    /// <summary>As a point is first shown: its own muscle, no skin, and its pain area.</summary>
    public void ResetButtonStyle()
    {
        foreach (var button in buttons.Values) button.Drawn.Selected = false;
    }
}
