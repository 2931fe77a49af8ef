namespace Osmer.Ui;

/// <summary>How a text is set: face, size in design units, line height as a share of the size, and its limits.</summary>
public readonly record struct TextFormat(bool Serif, bool Bold, float Size, float Line, float MaxWidth, int MaxLines, TextAlign Align)
{
    /// <summary>Somebody is typing it, so no letter leaves its line for the looks of the next one.</summary>
    public bool IsTyped { get; init; }
}
