namespace Osmer.Exams;

/// <summary>A click on an option: its text with the letter, and whether it is chosen now.</summary>
public sealed record OptionChoice(string Text, bool IsChosen);
