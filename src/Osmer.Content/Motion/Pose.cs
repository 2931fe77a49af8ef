using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>The body bent by some movements.</summary>
public sealed class Pose
{
    private readonly Skeleton skeleton;
    private readonly Vector3[] turns;
    private readonly Matrix4x4[] carried;

    /// <param name="skeleton">The joints.</param>
    /// <param name="degrees">How far a movement has gone in a joint of a side; without it the body is at rest.</param>
    public Pose(Skeleton skeleton, Func<string, char?, float>? degrees = null)
    {
        this.skeleton = skeleton;
        turns = [.. skeleton.Joints.Select(joint =>
            joint.Axes.Aggregate(Vector3.Zero, (sum, axis) => sum + axis.Value * float.DegreesToRadians(degrees?.Invoke(axis.Key, joint.Side) ?? 0)))];
        carried = new Matrix4x4[turns.Length];
        for (var i = 0; i < turns.Length; i++)
            carried[i] = skeleton.Joints[i].Parent is >= 0 and var parent ? Turn(i) * carried[parent] : Turn(i);
    }

    /// <summary>Takes what a joint carries from its place at rest to its place now.</summary>
    public Matrix4x4 this[int joint] => carried[joint];

    /// <summary>The points of both soles, always in the same order.</summary>
    public Vector3[] Soles => [.. skeleton.Joints.SelectMany((joint, i) => joint.Sole.Select(point => Vector3.Transform(point, carried[i])))];

    public Vector3 Axis(int joint) => turns[joint];

    /// <summary>Moves the whole body.</summary>
    public void Move(Matrix4x4 by)
    {
        for (var i = 0; i < carried.Length; i++) carried[i] *= by;
    }

    /// <summary>A joint's own turn or a share of it, as if nothing else moved.</summary>
    public Matrix4x4 Turn(int joint, float share = 1)
    {
        var (turn, centre) = (turns[joint] * share, skeleton.Joints[joint].Centre);
        if (skeleton.Joints[joint].Slides) return Matrix4x4.CreateTranslation(turn * float.RadiansToDegrees(1));
        var angle = turn.Length();
        return angle < 1e-5f ? Matrix4x4.Identity
            : Matrix4x4.CreateTranslation(skeleton.Joints[joint].Yields * float.RadiansToDegrees(angle) - centre) * Matrix4x4.CreateFromAxisAngle(turn / angle, angle) * Matrix4x4.CreateTranslation(centre);
    }
}
