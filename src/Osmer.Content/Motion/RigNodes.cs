using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>The bones of a rig as its files have them: the joints, and behind them the slices of some strands, each below the joint next to it.</summary>
public sealed class RigNodes
{
    private readonly Skeleton skeleton;
    private readonly Strand[] strands;

    public RigNodes(Skeleton skeleton, IEnumerable<RiggedPart> parts)
    {
        (this.skeleton, strands) = (skeleton, [.. parts.SelectMany(part => part.Strands).DistinctBy(strand => strand.Name)]);
        Names = [.. skeleton.Joints.Select(joint => joint.Name), .. strands.SelectMany(strand => strand.Carriers.Select((_, i) => SliceName(strand, i)))];
        Parents = [.. skeleton.Joints.Select(joint => joint.Parent), .. strands.SelectMany(strand => strand.Carriers)];
    }

    public string[] Names { get; }

    public int[] Parents { get; }

    public static Vector3 Metres(Vector3 place) => (place - BuiltPart.Origin) / 1000;

    /// <summary>The bones that a part follows, in the order in which it counts them.</summary>
    public int[] Of(RiggedPart part) =>
    [
        .. part.Strands.SelectMany(strand => Enumerable.Range(Array.IndexOf(Names, SliceName(strand, 0)), strand.Carriers.Length)),
        .. Enumerable.Range(0, skeleton.Joints.Count),
    ];

    /// <summary>Where all stand in a pose, in metres.</summary>
    public Matrix4x4[] Stand(Pose pose)
    {
        var joints = skeleton.Joints.Select((joint, i) => Matrix4x4.CreateTranslation(joint.Centre) * pose[i]);
        var slices = strands.SelectMany(strand => strand.At(pose)).Select(slice => slice.Matrix);
        return [.. joints.Concat(slices).Select(matrix => matrix with { Translation = Metres(matrix.Translation) })];
    }

    /// <summary>How one stands below its parent.</summary>
    public (Vector3 Scale, Quaternion Turn, Vector3 Place) Local(Matrix4x4[] stands, int node)
    {
        var local = stands[node];
        if (Parents[node] is >= 0 and var parent && Matrix4x4.Invert(stands[parent], out var back)) local *= back;
        return Matrix4x4.Decompose(local, out var scale, out var turn, out var place)
            ? (scale, turn, place)
            : throw new ContentException($"content/motion: '{Names[node]}' is pressed flat");
    }

    private static string SliceName(Strand strand, int slice) => $"{strand.Name} {slice}";
}
