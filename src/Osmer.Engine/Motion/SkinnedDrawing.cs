using System.Numerics;

namespace Osmer.Engine;

/// <summary>Draws a mesh that follows the bones of a rig. The processor bends it, and only when it is drawn or a ray meets its box.</summary>
public sealed class SkinnedDrawing : MeshDrawing, ISkinnedDrawing
{
    private Bounds? box;
    private Mesh? baked;

    /// <summary>Without it, as in a copy, the mesh stays at rest.</summary>
    internal Rig? Rig { get; set; }

    internal Skin? Skin { get; init; }

    internal MeshCollider? Collider { get; set; }

    /// <summary>The card's vertices are those of an earlier pose.</summary>
    internal bool IsStale { get; set; }

    internal override Bounds Box => Rig is null ? base.Box : box ??= Skin!.BoxIn(Rig.Moves);

    public Mesh? BakeMesh()
    {
        if (Rig is null || Mesh is not { } rest) return Mesh;
        if (baked is not null) return baked;
        var (positions, normals) = (new Vector3[rest.Positions.Length], new Vector3[rest.Positions.Length]);
        for (var i = 0; i < positions.Length; i++)
        {
            (positions[i], var direction) = Skin!.Bend(i, Rig.Moves);
            normals[i] = direction / MathF.Max(direction.Length(), 1e-6f);
        }

        return baked = rest.Moved(positions, normals);
    }

    /// <summary>Every so many vertices as they stand now, in the world; far cheaper than <see cref="BakeMesh"/>.</summary>
    public Vector3[] Points(int step)
    {
        if (Mesh is not { } mesh) return [];
        var toWorld = Transform.LocalToWorld;
        var points = new Vector3[(mesh.Positions.Length + step - 1) / step];
        for (var i = 0; i < points.Length; i++) points[i] = Vector3.Transform(Rig is null ? mesh.Positions[i * step] : Skin!.Bend(i * step, Rig.Moves).Position, toWorld);
        return points;
    }

    /// <summary>Its bones have moved.</summary>
    internal void Bend()
    {
        (box, baked, IsStale) = (null, null, true);
        if (!IsActiveAndEnabled) return;
        World.Drawings.Bend(this);
        if (Collider is { Slot: >= 0 } collider) World.Rays.Place(collider);
    }

    /// <summary>Writes places and normals of the present pose; may run on any thread while the frame waits.</summary>
    internal void BendInto(Span<GpuVertex> vertices)
    {
        var (skin, moves) = (Skin!, Rig!.Moves);
        for (var i = 0; i < vertices.Length; i++)
        {
            (vertices[i].Position, var direction) = skin.Bend(i, moves);
            vertices[i].Normal = PackedNormal.Towards(direction);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (IsStale) World.Drawings.Bend(this);
    }
}
