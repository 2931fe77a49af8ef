namespace Osmer.Viewer.Ui;

/// <summary>The state whose colours a button shows.</summary>
public enum ButtonSate
{
    Normal,
    Select,
    Disable,
}
