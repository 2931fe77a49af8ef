using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A piece of the surface of some parts, picked by shapes. Like a part, one with two sides is described on the left.</summary>
/// <param name="Name">By this tables speak of it.</param>
/// <param name="Zone">What of the surface belongs to it.</param>
/// <param name="Parts">The parts on which it may lie.</param>
/// <param name="Source">File and line, for messages.</param>
public sealed record Area(string Name, Zone Zone, IReadOnlyList<Part> Parts, string Source)
{
    /// <summary>It is there twice, also where it lies on a part in the middle.</summary>
    public bool Sides { get; init; }

    /// <summary>The shape itself is shown and tapped, not the surface in it: a hole, or a point that must be seen from afar.</summary>
    public bool IsSolid { get; init; }

    /// <summary>The direction from which it is best seen; zero leaves that to its surface.</summary>
    public Vector3 From { get; init; }

    /// <summary>The area without what others claim on the same parts.</summary>
    public Area Yielding(IEnumerable<Area> others) =>
        IsSolid ? this : this with { Zone = Zone.Without(others.Where(other => !other.IsSolid && other.Parts.Intersect(Parts).Any()).Select(other => other.Zone)) };
}
