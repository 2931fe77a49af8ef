namespace Osmer.Engine;

/// <summary>The machine lacks what a window needs; the message says what, for the person.</summary>
public sealed class WindowException(string message) : Exception(message);
