namespace Osmer.Special;

/// <summary>What was opened with its landmarks.</summary>
/// <param name="Data">As the host sends it.</param>
/// <param name="Kind">The type of the areas that are painted on it.</param>
internal sealed record ShownStructure(string Data, string Kind);
