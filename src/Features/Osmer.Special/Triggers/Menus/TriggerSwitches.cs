using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The three buttons for muscles, skin and pain area; each tells its new state with its command.</summary>
internal sealed class TriggerSwitches
{
    private readonly Dictionary<SceneMessageCMD, PanelButton> buttons;
    private readonly Action<SceneMessageCMD, bool> tell;

    public TriggerSwitches(Entity panel, Action<SceneMessageCMD, bool> tell)
    {
        this.tell = tell;
        buttons = new()
        {
            [SceneMessageCMD.CFDShowMuscle] = Button("Button-muscle"),
            [SceneMessageCMD.CFDShowSkin] = Button("Button-Skin"),
            [SceneMessageCMD.CFDShowTengTongQU] = Button("Button-Tengtongqu"),
        };
        foreach (var (command, button) in buttons) button.OnClick.Set(() => Click(command));

        PanelButton Button(string name) => panel.FindDeep(name)!.Get<PanelButton>()!;
    }

    public TriggerChoice Chosen
    {
        get => new(IsShown(SceneMessageCMD.CFDShowMuscle), IsShown(SceneMessageCMD.CFDShowSkin), IsShown(SceneMessageCMD.CFDShowTengTongQU));
        set
        {
            if (value.HasMuscles != Chosen.HasMuscles) Click(SceneMessageCMD.CFDShowMuscle);
            if (value.HasSkin != Chosen.HasSkin) Click(SceneMessageCMD.CFDShowSkin);
            if (value.HasPain != Chosen.HasPain) Click(SceneMessageCMD.CFDShowTengTongQU);
        }
    }

    /// <summary>Turns a button, and says whether what it is for is to be shown now; the one for the pain area is lit while that is hidden.</summary>
    public bool Flip(SceneMessageCMD command)
    {
        var button = buttons[command].Drawn;
        button.Selected = !button.Selected;
        return IsShown(command);
    }

    public void SetActive(bool isActive) => buttons[SceneMessageCMD.CFDShowSkin].Entity.Parent!.SetActive(isActive);

    /// <summary>As a point is first shown: its own muscle, no skin, and its pain area.</summary>
    public void ResetButtonStyle()
    {
        foreach (var button in buttons.Values) button.Drawn.Selected = false;
    }

    private void Click(SceneMessageCMD command) => tell(command, Flip(command));

    private bool IsShown(SceneMessageCMD command) => buttons[command].Drawn.Selected != (command == SceneMessageCMD.CFDShowTengTongQU);
}
