namespace Osmer.Core;

/// <summary>What is chosen among the meridians over a view without a scene.</summary>
/// <param name="Lines">The numbers of those that are shown, comma-separated.</param>
/// <param name="Line">The selected one among them.</param>
/// <param name="Point">The sphere of the current acupoint.</param>
public sealed record MeridianChoice(string Lines, string? Line, string? Point);
