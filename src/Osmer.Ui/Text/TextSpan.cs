namespace Osmer.Ui;

/// <summary>A stretch of a text that looks alike; what is not given comes from the text around it.</summary>
public readonly record struct TextSpan(string Text, UiColour? Colour = null, bool? Bold = null, float? Size = null, bool Underline = false, string? Link = null);
