using System.Numerics;

namespace Osmer.Engine;

/// <summary>The bones of a set, thousands of them, as rows of one component; moves the parts that hang on them and bends those that follow them.</summary>
public sealed class Rig : Component
{
    private readonly List<(Transform Part, int Bone, Matrix4x4 Below)> carried = [];
    private readonly List<SkinnedDrawing> skinned = [];
    private readonly Dictionary<string, int> numbers = [];
    private IReadOnlyList<Bone> bones = [];
    private int[] order = [];
    private LocalPose[] poses = [];
    private Matrix4x4[] stands = [];
    private bool[] moved = [];

    /// <summary>For each bone what takes a point from its place at rest to where the bone holds it now.</summary>
    internal Matrix4x4[] Moves { get; private set; } = [];

    /// <summary>The number of a bone; -1 when there is none of that name.</summary>
    public int Find(string name) => numbers.GetValueOrDefault(name, -1);

    /// <summary>The pose of a bone below its parent, to be changed; it shows after <see cref="Apply"/>.</summary>
    public ref LocalPose Change(int bone)
    {
        moved[bone] = true;
        return ref poses[bone];
    }

    /// <summary>Brings the parts in line with the bones that were changed.</summary>
    public void Apply()
    {
        foreach (var bone in order)
        {
            var parent = bones[bone].Parent;
            if (!(moved[bone] |= parent >= 0 && moved[parent])) continue;
            stands[bone] = parent < 0 ? poses[bone].Matrix : poses[bone].Matrix * stands[parent];
            Moves[bone] = bones[bone].Bind * stands[bone];
        }

        foreach (var (part, bone, below) in carried)
            if (moved[bone] && Matrix4x4.Decompose(below * stands[bone], out var scale, out var turn, out var place)) part.SetLocalPose(place, turn, scale);
        foreach (var drawing in skinned)
            if (!drawing.IsDestroyed && IsAnyMoved(drawing.Skin!.Followed)) drawing.Bend();
        Array.Clear(moved);
    }

    internal void Build(IReadOnlyList<Bone> all)
    {
        bones = all;
        for (var i = 0; i < all.Count; i++) numbers.TryAdd(all[i].Name, i);
        order = [.. Enumerable.Range(0, all.Count).OrderBy(Depth)];
        poses = [.. all.Select(bone => bone.Pose)];
        (stands, Moves, moved) = (new Matrix4x4[all.Count], new Matrix4x4[all.Count], new bool[all.Count]);
        Array.Fill(moved, true);

        int Depth(int bone) => bone < 0 ? 0 : 1 + Depth(all[bone].Parent);
    }

    /// <summary>Ties a part that stands right below the set's root to its bones.</summary>
    internal void Take(PartNode node, Entity part)
    {
        if (node.Carrier >= 0) carried.Add((part.Transform, node.Carrier, part.Transform.LocalMatrix));
        if (part.Get<SkinnedDrawing>() is not { } drawing) return;
        drawing.Rig = this;
        skinned.Add(drawing);
    }

    private bool IsAnyMoved(int[] some)
    {
        foreach (var bone in some)
            if (moved[bone]) return true;
        return false;
    }
}
