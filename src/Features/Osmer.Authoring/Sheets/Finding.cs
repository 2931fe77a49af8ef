namespace Osmer.Authoring;

/// <summary>Something in a sheet that its author should know.</summary>
/// <param name="IsError">False for what was corrected, or is merely missing.</param>
/// <param name="Text">What the screen says, in the user's language.</param>
public sealed record Finding(bool IsError, string Text);
