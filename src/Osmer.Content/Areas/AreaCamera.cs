using System.Numerics;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>Finds the camera that looks at an area, with enough of its parts around it to tell where it lies.</summary>
public static class AreaCamera
{
    private const float Surroundings = 0.09f, Zoom = 0.8f;

    /// <summary>Seen from straight above or below, few know a bone again.</summary>
    private const float Flattening = 0.6f;

    /// <summary>The direction to look from, given the sum of an area's normals.</summary>
    public static Vector3 Direction(Vector3 facing) => Vector3.Normalize(facing with { Y = facing.Y * Flattening } + Vector3.UnitZ * 1e-3f);

    /// <param name="aids">What is looked at.</param>
    /// <param name="around">The parts that are shown with it.</param>
    /// <param name="from">Zero leaves the direction to the aids.</param>
    public static string Of(IReadOnlyList<PartEntry> aids, IReadOnlyList<PartEntry> around, Vector3 from = default)
    {
        var direction = from != default ? Vector3.Normalize(from) : Direction(aids.Aggregate(Vector3.Zero, (sum, aid) => sum + aid.Facing));
        var frame = aids[0] with
        {
            Lowest = Vector3.Max(Lowest(aids) - new Vector3(Surroundings), Lowest([.. aids, .. around])),
            Highest = Vector3.Min(Highest(aids) + new Vector3(Surroundings), Highest([.. aids, .. around])),
        };
        return CameraText.Fit([frame], AnglesOf(direction), Zoom);
    }

    /// <summary>The angles that turn a side of the body to the camera.</summary>
    public static Vector3 AnglesOf(Vector3 direction) => Engine.Angles.ToEuler(Quaternion.Concatenate(
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Z)), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(direction.Y))));

    private static Vector3 Lowest(IEnumerable<PartEntry> parts) => parts.Select(part => part.Lowest).Aggregate(Vector3.Min);

    private static Vector3 Highest(IEnumerable<PartEntry> parts) => parts.Select(part => part.Highest).Aggregate(Vector3.Max);
}
