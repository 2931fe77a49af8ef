namespace Osmer.Engine;

/// <summary>How the program's window is opened.</summary>
/// <param name="Title">Stands in its frame.</param>
/// <param name="Width">In units of the screen.</param>
/// <param name="Height">In units of the screen.</param>
/// <param name="Offscreen">Draws without any screen.</param>
/// <param name="GrowsWithScreen">Nobody has asked for this size, so on a large screen it may be larger.</param>
/// <param name="Hidden">Nobody sees it: it only serves to ask the driver.</param>
public sealed record WindowOptions(string Title, int Width, int Height, bool Offscreen = false, bool GrowsWithScreen = false, bool Hidden = false);
