namespace Osmer.Desktop.Scripts;

/// <summary>A line of a script that can't be done, or something expected that did not come.</summary>
public sealed class ScriptError(string message) : Exception(message);
