using System.Numerics;

namespace Osmer.Engine;

/// <summary>Passes moves of entities on to the meshes below them, once and only to those whose matrix really changed.</summary>
internal sealed class PoseTable(World world)
{
    /// <summary>As many as the shaders have room for; those beyond work without the shortcut.</summary>
    public const int MostAnchors = 48;

    private readonly PoseAnchor?[] anchors = new PoseAnchor?[MostAnchors];

    /// <summary>The anchors by their slots; the first stands for the world itself and is always null.</summary>
    public ReadOnlySpan<PoseAnchor?> Anchors => anchors;

    public int AddAnchor(PoseAnchor anchor)
    {
        for (var slot = 1; slot < MostAnchors; slot++)
        {
            if (anchors[slot] is not null) continue;
            anchors[slot] = anchor;
            return slot;
        }

        return 0;
    }

    public void RemoveAnchor(PoseAnchor anchor) => anchors[anchor.Slot] = null;

    public Matrix4x4 ToWorld(int slot) => anchors[slot]?.Transform.LocalToWorld ?? Matrix4x4.Identity;

    /// <summary>Takes in all moves since the last call.</summary>
    public void Refresh()
    {
        var moved = world.Moved;
        if (moved.Count == 0) return;
        for (var i = 0; i < moved.Count; i++)
        {
            moved[i].IsNoted = false;
            Pass(moved[i].Entity);
        }

        moved.Clear();
        // An anchor's meshes keep their matrices, but are seen elsewhere.
        world.Drawings.Touch();
    }

    /// <summary>Tells all meshes on an entity and below it to find their matrix again.</summary>
    public static void PassBelow(Entity entity)
    {
        var components = entity.Components;
        PoseAnchor? anchor = null;
        Matrix4x4 matrix = default;
        var isKnown = false;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not MeshComponent mesh) continue;
            if (!isKnown) (anchor, matrix) = PoseAnchor.Find(entity);
            isKnown = true;
            mesh.PoseChanged(anchor, matrix);
        }

        var children = entity.Children;
        for (var i = 0; i < children.Count; i++) Pass(children[i]);
    }

    private static void Pass(Entity entity)
    {
        // What stands below an anchor keeps its matrix relative to it.
        if (entity.Get<PoseAnchor>() is not { Slot: > 0 }) PassBelow(entity);
    }
}
