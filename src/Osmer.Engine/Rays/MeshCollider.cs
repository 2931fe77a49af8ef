using System.Numerics;

namespace Osmer.Engine;

/// <summary>Lets rays hit a mesh where its entity stands, drawn or not; <see cref="Component.Enabled"/> is the switch.</summary>
public sealed class MeshCollider : MeshComponent
{
    /// <summary>The place among the colliders that are switched on; -1 while it is off.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>The drawing whose bent mesh the rays meet in place of the one at rest.</summary>
    internal SkinnedDrawing? Follows { get; init; }

    internal override Bounds Box => Follows?.Box ?? base.Box;

    internal override void PoseChanged(PoseAnchor? anchor, in Matrix4x4 toAnchor)
    {
        if (Slot >= 0) World.Rays.Place(this, anchor, toAnchor);
    }

    protected override void MeshChanged()
    {
        if (Slot >= 0) World.Rays.Place(this);
    }

    protected override void OnEnabled() => World.Rays.Add(this);

    protected override void OnDisabled() => World.Rays.Remove(this);
}
