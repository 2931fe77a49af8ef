namespace Osmer.Authoring;

/// <summary>Something in a sheet that its author should know.</summary>
/// <param name="IsError">False for what was corrected, or is merely missing.</param>
/// <param name="Kind">What the screen says.</param>
/// <param name="Values">What the text names.</param>
public sealed record Finding(bool IsError, AuthorText Kind, params object[] Values)
{
    /// <summary>In the user's language.</summary>
    public string Text => Kind.With(Values);
}
