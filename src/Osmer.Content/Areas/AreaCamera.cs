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
        Vector3 lowest = Lowest(aids), highest = Highest(aids), roomBelow = lowest - Lowest([.. aids, .. around]), roomAbove = Highest([.. aids, .. around]) - highest;
        // As much room at both sides, or what lies at the edge of its bones would stand beside the middle of the picture.
        var sides = Vector3.Max(roomBelow, roomAbove);
        (roomBelow, roomAbove) = (sides with { Y = roomBelow.Y }, sides with { Y = roomAbove.Y });
        var frame = aids[0] with
        {
            Lowest = lowest - Vector3.Min(new Vector3(Surroundings), roomBelow),
            Highest = highest + Vector3.Min(new Vector3(Surroundings), roomAbove),
        };
        return CameraText.Fit([frame], AnglesOf(direction), Zoom);
    }

    /// <summary>The angles that turn a side of the body to the camera.</summary>
    public static Vector3 AnglesOf(Vector3 direction) => Engine.Angles.ToEuler(Quaternion.Concatenate(
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(direction.X, direction.Z)), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Asin(direction.Y))));

    private static Vector3 Lowest(IEnumerable<PartEntry> parts) => parts.Select(part => part.Lowest).Aggregate(Vector3.Min);

    private static Vector3 Highest(IEnumerable<PartEntry> parts) => parts.Select(part => part.Highest).Aggregate(Vector3.Max);
}
