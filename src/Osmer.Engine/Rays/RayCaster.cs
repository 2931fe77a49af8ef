/*
 * Answers ray queries in two steps over the colliders that are switched on. FindCandidates brings
 * the ray into the space of each anchor, tests the stored boxes there and sorts those it meets by
 * entry; CastAt then takes the ray on into one mesh and asks its triangle tree. Add, Remove and
 * Place keep the stored targets in line with the colliders through Slot. The local rays and
 * candidate lists are fields that each cast overwrites, so casts on one instance must not overlap.
 */
using System.Numerics;

namespace Osmer.Engine;

/// <summary>Finds what rays hit: exact triangles of all colliders that are switched on.</summary>
public sealed class RayCaster
{
    public const int AllLayers = -1;

    private readonly World world;
    private readonly LocalRay[] anchorRays = new LocalRay[PoseTable.MostAnchors];
    private readonly bool[] anchorUsable = new bool[PoseTable.MostAnchors];
    private Target[] targets = new Target[64];
    private int count;
    private float[] entries = new float[64];
    private int[] candidates = new int[64];

    internal RayCaster(World world) => this.world = world;

    /// <summary>Finds the nearest hit.</summary>
    public bool Cast(Ray ray, out RayHit hit, float maxDistance = float.PositiveInfinity, int layerMask = AllLayers)
    {
        var found = FindCandidates(ray, maxDistance, layerMask);
        var best = maxDistance;
        hit = default;
        var any = false;
        // Entries ascend, so the first box entered beyond the best hit ends the search: with
        // entries 2, 4 and 7 and a hit at 5 in the first, the second is still asked, the third
        // isn't.
        for (var i = 0; i < found && entries[i] <= best; i++)
        {
            if (!CastAt(ray, candidates[i], best, out var next)) continue;
            hit = next;
            best = next.Distance;
            any = true;
        }

        return any;
    }

    /// <summary>Finds the nearest hit on each collider, nearest first, and tells how many there are.</summary>
    public int CastAll(Ray ray, List<RayHit> hits, float maxDistance = float.PositiveInfinity, int layerMask = AllLayers)
    {
        hits.Clear();
        var found = FindCandidates(ray, maxDistance, layerMask);
        for (var i = 0; i < found; i++)
            if (CastAt(ray, candidates[i], maxDistance, out var hit)) hits.Add(hit);
        // Boxes come in order of entry, not of hit: one entered at 2 may be hit at 6, after one
        // entered at 4 and hit at 5.
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits.Count;
    }

    internal void Add(MeshCollider collider)
    {
        // The candidate lists grow along, because a ray may meet the box of every target.
        if (count == targets.Length)
        {
            Array.Resize(ref targets, count * 2);
            Array.Resize(ref entries, count * 2);
            Array.Resize(ref candidates, count * 2);
        }

        collider.Slot = count++;
        Place(collider);
    }

    internal void Remove(MeshCollider collider)
    {
        // The last target fills the gap: of five, removing slot 1 moves slot 4 there. The
        // collider's own slot becomes -1 only at the end, since it may itself be the last target.
        var last = targets[--count];
        targets[collider.Slot] = last;
        last.Collider.Slot = collider.Slot;
        targets[count] = default;
        collider.Slot = -1;
    }

    internal void Place(MeshCollider collider)
    {
        var (anchor, matrix) = PoseAnchor.Find(collider.Entity);
        Place(collider, anchor, matrix);
    }

    internal void Place(MeshCollider collider, PoseAnchor? anchor, in Matrix4x4 toAnchor)
    {
        ref var target = ref targets[collider.Slot];
        target.Collider = collider;
        // Slot 0 also serves colliders without an anchor; MoveToAnchors prepares it even if its
        // entry is null.
        target.Anchor = anchor?.Slot ?? 0;
        target.ToAnchor = toAnchor;
        // Layer 3 becomes 8, one bit to test against the mask; 0 matches no mask, so a collider
        // without triangles is passed over.
        target.Layers = collider.Mesh is { TriangleCount: > 0 } ? 1 << collider.Entity.Layer : 0;
        target.Box = collider.Box.Transformed(toAnchor);
    }

    /// <summary>Collects the colliders whose box the ray meets, by the distance at which it enters.</summary>
    private int FindCandidates(Ray ray, float maxDistance, int layerMask)
    {
        world.Poses.Refresh();
        MoveToAnchors(ray);
        var found = 0;
        for (var i = 0; i < count; i++)
        {
            ref readonly var target = ref targets[i];
            if ((target.Layers & layerMask) == 0 || !anchorUsable[target.Anchor]) continue;
            ref readonly var local = ref anchorRays[target.Anchor];
            if (!TriangleTree.Meets(target.Box.Min, target.Box.Max, local.Origin, local.Inverse, maxDistance, out var entry)) continue;
            // Comparable across anchors, as each local direction keeps its stretch; 0 when the ray
            // starts inside the box.
            entries[found] = entry;
            candidates[found++] = i;
        }

        Array.Sort(entries, candidates, 0, found);
        return found;
    }

    private void MoveToAnchors(Ray ray)
    {
        var anchors = world.Poses.Anchors;
        for (var slot = 0; slot < anchors.Length; slot++)
        {
            if (slot > 0 && anchors[slot] is null) continue;
            // A matrix without an inverse marks the slot unusable, and FindCandidates passes over
            // its targets.
            anchorUsable[slot] = Matrix4x4.Invert(world.Poses.ToWorld(slot), out var inverse);
            anchorRays[slot] = new LocalRay(ray.Origin, ray.Direction, inverse);
        }
    }

    private bool CastAt(Ray ray, int index, float maxDistance, out RayHit hit)
    {
        ref readonly var target = ref targets[index];
        hit = default;
        // What has no size in one direction can't be hit: it isn't seen either.
        if (!Matrix4x4.Invert(target.ToAnchor, out var fromAnchor)) return false;
        ref readonly var above = ref anchorRays[target.Anchor];
        var local = new LocalRay(above.Origin, above.Direction, fromAnchor);
        // Bends the mesh only now that the ray has met its box; the result is kept until the bones
        // move.
        var mesh = target.Collider.Follows?.BakeMesh() ?? target.Collider.Mesh!;
        var distance = maxDistance;
        if (!mesh.Tree.Cast(local.Origin, local.Direction, ref distance, out var triangle, out var place)) return false;
        hit = Describe(ray, target.Collider, mesh, triangle, place, distance);
        return true;
    }

    private static RayHit Describe(Ray ray, MeshCollider collider, Mesh mesh, int triangle, Vector2 place, float distance)
    {
        int a = mesh.Indices[triangle * 3], b = mesh.Indices[triangle * 3 + 1], c = mesh.Indices[triangle * 3 + 2];
        var normal = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
        // Normals follow the inverse matrix, transposed: so they stay upright on stretched and mirrored bodies.
        Matrix4x4.Invert(collider.Transform.LocalToWorld, out var toLocal);
        normal = Vector3.Normalize(Vector3.TransformNormal(normal, Matrix4x4.Transpose(toLocal)));
        // The place holds the weights of b and c, and a gets the rest: (0.25, 0.5) leaves 0.25 for
        // a.
        var coordinate = mesh.TextureCoordinates is { } t ? t[a] * (1f - place.X - place.Y) + t[b] * place.X + t[c] * place.Y : Vector2.Zero;
        return new RayHit(collider.Entity, ray.At(distance), normal, distance, coordinate, triangle);
    }

    /// <summary>A ray in the space of an anchor or mesh; its direction keeps the stretch of that space, so distances stay those of the world.</summary>
    private readonly struct LocalRay(Vector3 origin, Vector3 direction, in Matrix4x4 toLocal)
    {
        public readonly Vector3 Origin = Vector3.Transform(origin, toLocal);
        /// <summary>
        /// For a mesh shown at twice its size, a direction of length 1 becomes 0.5, so a surface 3
        /// units off in mesh space is found at distance 6.
        /// </summary>
        public readonly Vector3 Direction = Vector3.TransformNormal(direction, toLocal);

        public Vector3 Inverse => Vector3.One / Direction;
    }

    /// <summary>A collider with what is needed to rule it out quickly.</summary>
    private struct Target
    {
        public MeshCollider Collider;
        public int Anchor;
        public int Layers;
        public Bounds Box;
        public Matrix4x4 ToAnchor;
    }
}
