namespace Osmer.Engine;

/// <summary>How the program's window is opened; offscreen draws without any screen.</summary>
public sealed record WindowOptions(string Title, int Width, int Height, bool Offscreen = false);
