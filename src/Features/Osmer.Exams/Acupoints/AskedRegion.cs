using System.Numerics;

namespace Osmer.Exams;

/// <summary>The region of the body in which an acupoint is asked for. All points around share its middle and its side, so that it doesn't give the answer away.</summary>
/// <param name="Middle">In metres from the body's middle.</param>
/// <param name="Rotation">How the body is turned for its side to be seen.</param>
public sealed record AskedRegion(Vector3 Middle, Quaternion Rotation)
{
    /// <summary>So many metres are seen of it, and so far apart are the middles of two.</summary>
    public const float Across = 0.35f, Step = 0.2f;

    /// <summary>Points from this height up lie on the neck and head, which are seen as one.</summary>
    private const float HeadFrom = 0.62f, Head = 0.7f;

    /// <summary>The highest middle below that. Around a higher one the face would stand in the middle, and armpit and chest at the edge.</summary>
    private const float Shoulders = 0.5f;

    /// <summary>Points lie on an arm or hand from so far out, and on a leg below this height.</summary>
    private const float ArmsFrom = 0.15f, LegsBelow = -0.05f;
    private const float Arm = 0.21f, Leg = 0.1f;

    /// <summary>Sides are so far apart. A coarser step would hide points at the inner edge of a foot or hand, which are seen past the other leg.</summary>
    private const float Turn = MathF.PI / 16;

    /// <param name="closeUp">The camera text that shows a point in the middle.</param>
    public static AskedRegion? Of(string closeUp)
    {
        if (closeUp.Length == 0 || BodyPose.Read(closeUp) is not { } pose) return null;
        var toBody = Quaternion.Inverse(Angles.FromEuler(PublicTools.vector2Vecotor(pose.parent_rot)));
        var place = Vector3.Transform(new Vector3(0, 0, BodyMotion.StandardDepth) - PublicTools.vector2Vecotor(pose.child_pos), toBody) / pose.parent_scale.x;
        var side = Vector3.Transform(Vector3.UnitZ, toBody);
        var aside = MathF.Abs(place.X) > ArmsFrom ? Arm : place.Y < LegsBelow ? Leg : 0;
        return new(
            new(MathF.CopySign(aside, place.X), place.Y > HeadFrom ? Head : MathF.Min(Rounded(place.Y, Step), Shoulders), 0),
            Facing(Rounded(MathF.Atan2(side.X, side.Z), Turn), Rounded(MathF.Asin(Math.Clamp(side.Y, -1, 1)), Turn)));
    }

    private static Quaternion Facing(float turn, float tip) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, tip) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn);

    private static float Rounded(float value, float step) => MathF.Round(value / step) * step;
}
