namespace Osmer.Ui;

/// <summary>Which of its colours a part of a control shows.</summary>
public enum ColourState
{
    Normal,
    Selected,
    Disabled,
}
