namespace Osmer.Viewer.Models;

/// <summary>Where a body lies in the plain picture, before that is moved or enlarged: in shares of its height, counted from its middle.</summary>
/// <param name="Solid">What is seen plainly.</param>
/// <param name="All">The same with what is faded.</param>
public readonly record struct BodyInPicture(Rect Solid, Rect All)
{
    /// <summary>These are the places that its parts take on the way of a movement.</summary>
    public bool IsWay { get; init; }

    /// <summary>What of a way is shown whole or not at all.</summary>
    public Rect? Head { get; init; }

    /// <summary>How low a way reaches when somebody turns the body, and feet come nearer to the eye.</summary>
    public float? Lowest { get; init; }

    /// <summary>What is seen plainly and ends there: without nerves, vessels and such, which lead on through the body.</summary>
    public Rect? Ending { get; init; }

    /// <summary>The room that it takes while somebody turns it, where that is much more.</summary>
    public Rect? Turned { get; init; }

    /// <summary>What stands beside it with names.</summary>
    public Rect? Named { get; init; }

    /// <summary>What somebody saw of it, and is to be seen again.</summary>
    public SeenRoom? Before { get; init; }

    /// <summary>What somebody saw of what is drawn on it and beside it.</summary>
    public Rect? Drawn { get; init; }
}
