using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A piece of the surface of some parts, picked by shapes. Like a part, one with two sides is described on the left.</summary>
/// <param name="Name">By this tables speak of it.</param>
/// <param name="Zones">The parts on which it may lie, each with what of its surface belongs to it.</param>
/// <param name="Source">File and line, for messages.</param>
public sealed record Area(string Name, OrderedDictionary<Part, Zone> Zones, string Source)
{
    public IReadOnlyList<Part> Parts => Zones.Keys;

    /// <summary>It is there twice, also where it lies on a part in the middle.</summary>
    public bool Sides { get; init; }

    /// <summary>The shape itself is shown and tapped, not the surface in it: a hole, or a point that must be seen from afar.</summary>
    public bool IsSolid { get; init; }

    /// <summary>The direction from which it is best seen; zero leaves that to its surface.</summary>
    public Vector3 From { get; init; }

    /// <summary>The area without what others claim on the same parts.</summary>
    public Area Yielding(IEnumerable<Area> others)
    {
        if (IsSolid) return this;
        var rivals = others.Where(other => !other.IsSolid).ToList();
        return this with
        {
            Zones = new(Zones.Select(zone => KeyValuePair.Create(
                zone.Key, zone.Value.Without(rivals.Select(rival => rival.Zones.GetValueOrDefault(zone.Key)).OfType<Zone>())))),
        };
    }
}
