using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Finds the places where a muscle or ligament is described to end and its mesh doesn't reach.</summary>
public static class LostEnds
{
    /// <summary>Millimetres that may be missing; a coarse mesh has no vertex nearer than that.</summary>
    private const float Allowed = 15;

    /// <summary>A sentence for each lost end.</summary>
    public static IEnumerable<string> Of(Part part, Mesh mesh) =>
        from end in part.Layer > 0 && mesh.Fibrous ? part.Shape.Ends : []
        let depth = MathF.Max(-part.Shape.Distance(end), 0)
        let missing = mesh.Positions.Select(point => Vector3.Distance(point, end)).DefaultIfEmpty(float.PositiveInfinity).Min() - depth
        where missing > Allowed
        select FormattableString.Invariant($"'{part.Name}' stops {missing:0} mm short of its end at {end.X:0} {end.Y:0} {end.Z:0}");
}
