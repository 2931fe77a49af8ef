namespace Osmer.Viewer.Ui;

/// <summary>One toggle of a row: its number, counted from 1, and its label.</summary>
public sealed record ToggleDefinition(object data, string title);
