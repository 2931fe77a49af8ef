using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>A spot on a part's surface in a colour of its own, with a soft edge in millimetres: the iris, lips, joint cartilage.</summary>
public sealed record Paint(Shape Place, Vector3 Colour, float Edge)
{
    /// <summary>The colour at a distance from the spot's border.</summary>
    public Vector3 Over(Vector3 colour, float distance) => Vector3.Lerp(colour, Colour, Math.Clamp(0.5f - distance / Edge, 0, 1));
}
