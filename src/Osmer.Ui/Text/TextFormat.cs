namespace Osmer.Ui;

/// <summary>How a text is set: face, size in design units, line height as a share of the size, and its limits.</summary>
public readonly record struct TextFormat(bool Serif, bool Bold, float Size, float Line, float MaxWidth, int MaxLines, TextAlign Align);
