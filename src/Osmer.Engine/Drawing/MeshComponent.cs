using System.Numerics;

namespace Osmer.Engine;

/// <summary>Something that has the shape of a mesh and stands where its entity stands.</summary>
public abstract class MeshComponent : Component
{
    private Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (ReferenceEquals(mesh, value)) return;
            mesh = value;
            MeshChanged();
        }
    }

    /// <summary>The upright box around the mesh in the world; empty without a mesh.</summary>
    public Bounds WorldBounds => Box.Transformed(Transform.LocalToWorld);

    /// <summary>The box around the mesh as it is now, in its own space.</summary>
    internal virtual Bounds Box => mesh?.Bounds ?? Bounds.Empty;

    /// <summary>The entity moved below its anchor, hangs on another one, or changed its layer.</summary>
    internal abstract void PoseChanged(PoseAnchor? anchor, in Matrix4x4 toAnchor);

    protected abstract void MeshChanged();

    protected override void CopyFrom(Component source) => mesh = ((MeshComponent)source).mesh;
}
