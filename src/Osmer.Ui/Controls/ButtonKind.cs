namespace Osmer.Ui;

/// <summary>What a click does to a button.</summary>
public enum ButtonKind
{
    Push,

    /// <summary>Each click turns it on or off.</summary>
    Toggle,

    /// <summary>A click turns it on; another one of its group turns it off.</summary>
    Choice,
}
