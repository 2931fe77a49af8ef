namespace Osmer.Viewer.Ui;

/// <summary>How the check mark of a toggle comes and goes.</summary>
public enum ToggleTransition
{
    None,
    Fade,
}
