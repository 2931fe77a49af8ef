namespace Osmer.Acupuncture;

/// <summary>What somebody has typed, and picked in the two lists, to find a meridian or a point.</summary>
/// <param name="Line">The place of the meridian.</param>
/// <param name="Point">The place of the point among those of the meridian; -1 for none.</param>
public sealed record AcuSearchChoice(string Text, int Line, int Point);
