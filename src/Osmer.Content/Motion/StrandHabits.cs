namespace Osmer.Content.Motion;

/// <summary>In what a muscle, tendon or ligament differs from a plain muscle when its joints turn.</summary>
public readonly record struct StrandHabits
{
    /// <summary>A tendon that hangs on its insertion alone: its start goes where its length leaves it.</summary>
    public bool Slides { get; init; }

    /// <summary>A ligament: nothing lies between its ends that it would have to go around.</summary>
    public bool IsStraight { get; init; }

    /// <summary>Behind the end its tendons go on along the bones. Bands hold them down, so they bend right at the joint, and they look along the line to the last.</summary>
    public bool GoesOn { get; init; }

    /// <summary>It lies on the bands around the joint, not below them.</summary>
    public bool IsUnbound { get; init; }

    /// <summary>How much of its last part lies along the bone that it ends on, in millimetres, and turns with it, at rest and with the joint bent far.</summary>
    public (float Straight, float Bent) Lying { get; init; }

    /// <summary>It is wrapped around a bone that turns about its own length, and winds up with it.</summary>
    public bool Winds { get; init; }

    /// <summary>It keeps its distance from the joints that it is drawn over.</summary>
    public bool IsFirm { get; init; }

    /// <summary>It passes the joint at an end of the axis, over muscles that don't let it in.</summary>
    public bool IsBeside { get; init; }

    /// <summary>One of the edges of a wide muscle, which lies on the whole head of the joint, not only across its axis.</summary>
    public bool IsEdge { get; init; }

    /// <summary>An edge without a neighbour.</summary>
    public bool IsFree { get; init; }

    /// <summary>Its flesh turns on the origin as on a hinge, as a tendon does.</summary>
    public bool IsHinged { get; init; }

    /// <summary>It lies in a fascia, which presses it flat as it shortens.</summary>
    public bool IsSheathed { get; init; }

    /// <summary>The end of its tendon turns only half of the way with the bone, or it would fold.</summary>
    public bool Swivels { get; init; }
}
