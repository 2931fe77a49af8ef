using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Finds the bones that soft parts hold on to, by their distance. All places are those of the left side.</summary>
public sealed class Holds
{
    /// <summary>What is farther from all bones than this, in millimetres, holds on to none.</summary>
    public const float Farthest = 25;

    /// <summary>A bone pulls at a place only while it is less than this much farther than the nearest one, and so many times as far.</summary>
    private const float Lead = 10, Times = 4;

    private readonly Skeleton skeleton;
    private readonly (int Joint, BoneCloud Bones)[] clouds;

    /// <param name="skeleton">The joints.</param>
    /// <param name="bones">The meshes of the hard parts with the joints that carry them.</param>
    public Holds(Skeleton skeleton, ILookup<int, Mesh> bones)
    {
        this.skeleton = skeleton;
        clouds = SideBySide.Select(bones.Where(joint => skeleton.Joints[joint.Key].Side != 'R'), joint => (joint.Key, new BoneCloud(joint)));
    }

    /// <summary>The joint whose bones lie nearest to most of the places; -1 when they end in soft tissue, farther from all bones than that.</summary>
    public int Find(Part part, IEnumerable<Vector3> places, float farthest = Farthest) => places
        .Select(place => Near(part, place)[0])
        .Select(near => near.Distance < farthest ? near.Joint : -1)
        .GroupBy(joint => joint).MaxBy(group => group.Count())!.Key;

    /// <summary>The shares by which a place follows the bones around it, the nearer ones more; they change without a leap from place to place.</summary>
    public (int Bone, float Share)[] Between(Part part, Vector3 place) => Shares(Near(part, place), RiggedPart.MostBones);

    /// <summary>The same for a fan that ends on a limb. The limb may hang right beside its origin, so it pulls by a share of its own, from 0 at the origin to 1.</summary>
    public (int Bone, float Share)[] Towards(Part part, Vector3 place, int limb, float pull) =>
        [.. Shares(Near(part, place, limb), RiggedPart.MostBones - 1).Select(one => (one.Bone, one.Share * (1 - pull))), (limb, pull)];

    /// <summary>
    /// The same for a wall between the bones of two joints, where no other bones are:
    /// it bends little by little, with each joint on the way from one to the other.
    /// </summary>
    public (int Bone, float Share)[] Across(Vector3 place, int lower, int upper)
    {
        var chain = new List<int> { upper };
        while (chain[^1] != lower) chain.Add(skeleton.Joints[chain[^1]].Parent);
        var (above, below) = (DistanceTo(upper), DistanceTo(lower));
        var at = Easing.Soft(above / (above + below)) * (chain.Count - 1);
        var joint = Math.Min((int)at, chain.Count - 2);
        return [(chain[joint], joint + 1 - at), (chain[joint + 1], at - joint)];

        float DistanceTo(int carrier) => Array.Find(clouds, cloud => cloud.Joint == carrier).Bones.Distance(place);
    }

    private static (int Bone, float Share)[] Shares(List<(int Joint, float Distance)> near, int most)
    {
        var least = Weight(near.Count > most ? near[most].Distance : Reach(near[0].Distance));
        (int Joint, float Weight)[] pulls = [.. near.Take(most).Select(one => (one.Joint, Weight(one.Distance) - least + 1e-12f))];
        var sum = pulls.Sum(pull => pull.Weight);
        return Array.ConvertAll(pulls, pull => (pull.Joint, pull.Weight / sum));

        static float Weight(float distance) => 1 / ((distance + 2) * (distance + 2));
    }

    private static float Reach(float nearest) => nearest * Times + Lead;

    /// <summary>The joints within reach, by the distance of their bones from a place; a limb can be left out.</summary>
    private List<(int Joint, float Distance)> Near(Part part, Vector3 place, int without = -1)
    {
        var near = new List<(int Joint, float Distance)>();
        var reach = float.MaxValue;
        foreach (var (joint, bones) in clouds.OrderBy(cloud => cloud.Bones.Box.Away(place)))
        {
            if (bones.Box.Away(place) >= reach) break;
            if (!skeleton.Joints[joint].MayHold(part) || (!part.Sides && skeleton.Joints[joint].Side is not null)) continue;
            if (skeleton.IsSelfOrBelow(joint, without)) continue;
            near.Add((joint, bones.Distance(place)));
            reach = MathF.Min(reach, Reach(near[^1].Distance));
        }

        // The hand hangs beside the thigh: only what the skeleton joins can hold one and the same tissue.
        near.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return near.FindAll(one => one.Distance < reach && skeleton.AreLinked(near[0].Joint, one.Joint));
    }
}
