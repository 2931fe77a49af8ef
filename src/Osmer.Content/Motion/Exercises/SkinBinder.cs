using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Binds skin and clothes: they follow the joints of the bones below them, softly where these change.</summary>
public sealed class SkinBinder
{
    /// <summary>So far around it, in millimetres, a place of the skin takes part in what moves it.</summary>
    private const float Reach = 70;

    /// <summary>Fingers are too short for that: the reach is the least within so many millimetres of the middle finger, and grows from there.</summary>
    private const float FingerReach = 20, AroundFingers = 65;

    private const float Spacing = 12;
    private const int MostBones = 4;

    private readonly Skeleton skeleton;
    private readonly Vector3 fingers;
    private readonly Matrix4x4[] toRest;
    private readonly (int Joint, BoneCloud Bones)[] clouds;
    private readonly int[] folding;
    private readonly ILookup<Vector3, (Vector3 Place, Vector3 Normal, int Joint)> spots;

    /// <param name="skeleton">The joints.</param>
    /// <param name="bound">The pose in which the surfaces are described.</param>
    /// <param name="bones">The bones at rest, by their joints; those of the left side and the middle.</param>
    /// <param name="surfaces">All skin and clothes of one person.</param>
    public SkinBinder(Skeleton skeleton, Pose bound, (int Joint, BoneCloud Bones)[] bones, IEnumerable<Mesh> surfaces)
    {
        (this.skeleton, clouds) = (skeleton, bones);
        folding = [.. skeleton.Joints.Index().Where(joint => joint.Item.Fold is not null).Select(joint => joint.Index)];
        var middleFinger = skeleton["middle_end_L"];
        fingers = Vector3.Transform(skeleton.Joints[middleFinger].Centre, bound[middleFinger]);
        toRest = [.. skeleton.Joints.Select((_, joint) => Matrix4x4.Invert(bound[joint], out var back) ? back : Matrix4x4.Identity)];
        // Evenly spread, or a finely made face would outweigh the neck.
        var even = surfaces.SelectMany(mesh => mesh.Positions.Zip(mesh.Normals)).DistinctBy(spot => Vector3.Round(spot.First / Spacing)).ToArray();
        spots = SideBySide.Each(even.Length, i => (Place: even[i].First, Normal: even[i].Second, Joint: Nearest(even[i].First))).ToLookup(spot => Vector3.Round(spot.Place / Reach));
    }

    public (int Bone, float Share)[][] Bind(Mesh mesh) =>
        SideBySide.Each(mesh.Positions.Length, v => Around(mesh.Positions[v], mesh.Normals[v]));

    /// <summary>Where a place lies when the arms hang down, as those of the muscles do.</summary>
    public Vector3 AtRest(Vector3 place, (int Bone, float Share)[] follows) =>
        follows.Aggregate(Vector3.Zero, (sum, pull) => sum + Vector3.Transform(place, toRest[pull.Bone]) * pull.Share);

    private int Nearest(Vector3 place)
    {
        var left = place with { X = MathF.Abs(place.X) };
        var (nearest, least) = (0, float.MaxValue);
        foreach (var (joint, bones, at) in clouds.Select(cloud => (cloud.Joint, cloud.Bones, At: Vector3.Transform(left, toRest[cloud.Joint])))
            .OrderBy(cloud => cloud.Bones.Box.Away(cloud.At)))
        {
            if (bones.Box.Away(at) >= least) break;
            if (bones.Distance(at) is var distance && distance < least) (nearest, least) = (joint, distance);
        }

        return skeleton.OnSide(nearest, place.X < 0 ? 'R' : 'L');
    }

    private (int Bone, float Share)[] Around(Vector3 place, Vector3 normal)
    {
        var shares = new float[toRest.Length];
        var (cell, otherSide) = (Vector3.Round(place / Reach), place.X < 0 ? 'L' : 'R');
        var reach = Math.Clamp(FingerReach + Vector3.Distance(place with { X = MathF.Abs(place.X) }, fingers) - AroundFingers, FingerReach, Reach);
        for (var i = 0; i < 27; i++)
        {
            foreach (var spot in spots[cell + new Vector3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)])
            {
                var near = 1 - Vector3.DistanceSquared(spot.Place, place) / (reach * reach);
                // Arm and flank face each other, and so do the legs: none of them moves the other's skin.
                if (near <= 0 || (skeleton.Joints[spot.Joint].Side == otherSide && Vector3.Dot(spot.Normal, normal) < 0.5f && MathF.Abs(place.X) > 2)) continue;
                shares[spot.Joint] += near * near * Math.Clamp(Vector3.Dot(spot.Normal, normal) + 0.8f, 0.001f, 1);
            }
        }

        Fold(place, shares);
        var most = shares.Index().Where(pull => pull.Item > 0).OrderByDescending(pull => pull.Item).Take(MostBones).ToArray();
        var sum = most.Sum(pull => pull.Item);
        return most.Length == 0 ? [(Nearest(place), 1)] : Array.ConvertAll(most, pull => (pull.Index, pull.Item / sum));
    }

    private void Fold(Vector3 place, float[] shares)
    {
        foreach (var index in folding)
        {
            var joint = skeleton.Joints[index];
            if (place.X < 0 != (joint.Side == 'R') || joint.Fold!.At(place - joint.Centre) is not (> 0 and var share, var step)) continue;
            var sum = shares.Sum();
            for (var i = 0; i < shares.Length; i++) shares[i] *= 1 - share;
            var (from, between) = ((int)step, step - (int)step);
            shares[skeleton.StepOfFold(index, from)] += sum * share * (1 - between);
            shares[skeleton.StepOfFold(index, from + 1)] += sum * share * between;
        }
    }
}
