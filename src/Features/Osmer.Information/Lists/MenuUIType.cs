namespace Osmer.Information;

/// <summary>How an item of a menu shows that it is chosen.</summary>
public enum MenuUIType
{
    /// <summary>By the colours of its button.</summary>
    normal,

    circle,
}
