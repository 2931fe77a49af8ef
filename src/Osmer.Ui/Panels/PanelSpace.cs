namespace Osmer.Ui;

/// <summary>What a panel is fixed to.</summary>
public enum PanelSpace
{
    Screen,
    Camera,
    Scene,
}
