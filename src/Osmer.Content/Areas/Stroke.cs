using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Zones that are painted as one, and the colour that they get in a picture: red, green and blue, a byte each.</summary>
public sealed record Stroke(IReadOnlyList<Zone> Zones, uint Colour)
{
    public Stroke(Zone zone, uint colour) : this([zone], colour)
    {
    }
}
