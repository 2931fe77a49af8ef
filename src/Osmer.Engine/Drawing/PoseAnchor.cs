using System.Numerics;

namespace Osmer.Engine;

/// <summary>Put on the root of many parts: moving it, or what stands above it, then costs one matrix and not one for each part.</summary>
public sealed class PoseAnchor : Component
{
    /// <summary>The place in the world's table of anchors; 0 while it has none.</summary>
    internal int Slot { get; private set; }

    protected override void OnCreated()
    {
        Slot = World.Poses.AddAnchor(this);
        if (Slot > 0) PoseTable.PassBelow(Entity);
    }

    protected override void OnDestroyed()
    {
        if (Slot == 0) return;
        World.Poses.RemoveAnchor(this);
        Slot = 0;
        PoseTable.PassBelow(Entity);
    }

    /// <summary>The anchor that an entity hangs on (null: the world itself) and its matrix relative to that.</summary>
    internal static (PoseAnchor? Anchor, Matrix4x4 Matrix) Find(Entity entity)
    {
        if (entity.Get<PoseAnchor>() is { Slot: > 0 } own) return (own, Matrix4x4.Identity);
        var matrix = entity.Transform.LocalMatrix;
        for (var above = entity.Parent; above is not null; above = above.Parent)
        {
            if (above.Get<PoseAnchor>() is { Slot: > 0 } anchor) return (anchor, matrix);
            matrix *= above.Transform.LocalMatrix;
        }

        return (null, matrix);
    }
}
