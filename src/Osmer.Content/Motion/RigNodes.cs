using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The bones of a rig as its files have them: the joints, and behind them the slices of some muscles, each below the joint next to it.</summary>
public sealed class RigNodes
{
    private readonly Skeleton skeleton;
    private readonly RiggedPart[] muscles;

    public RigNodes(Skeleton skeleton, IEnumerable<RiggedPart> parts)
    {
        (this.skeleton, muscles) = (skeleton, [.. parts.Where(part => part.Strand is not null)]);
        Names = [.. skeleton.Joints.Select(joint => joint.Name), .. muscles.SelectMany(muscle => muscle.Strand!.Carriers.Select((_, i) => muscle.SliceName(i)))];
        Parents = [.. skeleton.Joints.Select(joint => joint.Parent), .. muscles.SelectMany(muscle => muscle.Strand!.Carriers)];
    }

    public string[] Names { get; }

    public int[] Parents { get; }

    public static Vector3 Metres(Vector3 place) => (place - BuiltPart.Origin) / 1000;

    /// <summary>Where all stand in a pose, in metres.</summary>
    public Matrix4x4[] Stand(Pose pose)
    {
        var joints = skeleton.Joints.Select((joint, i) => Matrix4x4.CreateTranslation(joint.Centre) * pose[i]);
        var slices = muscles.SelectMany(muscle => muscle.Strand!.At(pose)).Select(slice => slice.Matrix);
        return [.. joints.Concat(slices).Select(matrix => matrix with { Translation = Metres(matrix.Translation) })];
    }

    /// <summary>How one stands below its parent.</summary>
    public (Vector3 Scale, Quaternion Turn, Vector3 Place) Local(Matrix4x4[] stands, int node)
    {
        var local = stands[node];
        if (Parents[node] is >= 0 and var parent && Matrix4x4.Invert(stands[parent], out var back)) local *= back;
        return Matrix4x4.Decompose(local, out var scale, out var turn, out var place) ? (scale, turn, place) : throw new ContentException($"content/motion: '{Names[node]}' is pressed flat");
    }
}
