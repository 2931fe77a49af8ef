using System.Numerics;

namespace Osmer.Motion;

/// <summary>Tells the way of a movement to whoever shows the body elsewhere than where it was fitted.</summary>
internal sealed class MovingBody : Component, IMovingBody
{
    /// <summary>What moves the body, and between which times.</summary>
    public (TimelinePlayer Pad, float From, float To)? Way { get; set; }

    public Vector3[]? FindPoints(Camera camera)
    {
        if (Way is not var (pad, from, to) || pad.IsGone()) return null;
        List<Vector3> points = [];
        MovementWay.Visit(pad, from, to, _ => points.AddRange(SeenParts.FindPoints(camera, Entity)));
        return [.. points];
    }
}
