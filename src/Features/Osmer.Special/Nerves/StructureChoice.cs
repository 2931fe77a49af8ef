namespace Osmer.Module;

/// <summary>What is chosen in one of the panels that tell of a tapped structure.</summary>
/// <param name="Structure">The part that was tapped last; nothing when the panel tells of none.</param>
/// <param name="IsTextOpen">Its text is open.</param>
/// <param name="Buttons">A digit for the state of each button that the panel has for the body.</param>
/// <param name="Item">The place of the open one among the items that a panel has besides the text; -1 for none.</param>
/// <param name="IsBare">The panel has stepped aside.</param>
public sealed record StructureChoice(string? Structure, bool IsTextOpen, string Buttons = "", int Item = -1, bool IsBare = false);
