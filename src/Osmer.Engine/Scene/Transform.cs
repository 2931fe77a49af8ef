using System.Numerics;

namespace Osmer.Engine;

/// <summary>Where an entity stands: position, rotation and scale below its parent, and what follows from them in the world.</summary>
public sealed class Transform
{
    private readonly Entity entity;
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;

    // The world matrix is worked out when asked for: turning the root of thousands of parts costs one write.
    private Matrix4x4 localToWorld;
    private int version = 1;
    private int seenVersion;
    private int worldVersion;
    private int seenParentVersion;
    private Transform? seenParent;

    internal Transform(Entity entity) => this.entity = entity;

    public Entity Entity => entity;

    public Transform? Parent => entity.Parent?.Transform;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value) return;
            localPosition = value;
            Changed();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            var turned = Quaternion.Normalize(value);
            if (localRotation == turned) return;
            localRotation = turned;
            Changed();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            Changed();
        }
    }

    public Vector3 LocalEuler
    {
        get => Angles.ToEuler(localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    /// <summary>The rotation in the world; a parent's uneven scale is left out of it.</summary>
    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * localRotation : localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    public Vector3 Euler
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The lengths of the world axes: exact while no parent is both turned and unevenly scaled.</summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * localScale : localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 LocalMatrix
    {
        get
        {
            // Thousands of parts may move in a frame: the product of three matrices, written out.
            var matrix = Matrix4x4.CreateFromQuaternion(localRotation);
            matrix.X *= localScale.X;
            matrix.Y *= localScale.Y;
            matrix.Z *= localScale.Z;
            matrix.Translation = localPosition;
            return matrix;
        }
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            return localToWorld;
        }
    }

    /// <summary>Grows whenever the world matrix may have changed; equal numbers mean an equal matrix.</summary>
    public int WorldVersion
    {
        get
        {
            Refresh();
            return worldVersion;
        }
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, LocalToWorld);

    /// <summary>The point seen from here; where a scale is zero, the answer is the own origin.</summary>
    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(LocalToWorld, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    public void SetLocalPose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        localPosition = position;
        localRotation = Quaternion.Normalize(rotation);
        localScale = scale;
        Changed();
    }

    /// <summary>Turns about an axis through a point of the world, taking the own position along.</summary>
    public void RotateAround(Vector3 worldPoint, Vector3 worldAxis, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(worldAxis), degrees * MathF.PI / 180f);
        var position = worldPoint + Vector3.Transform(Position - worldPoint, turn);
        Rotation = turn * Rotation;
        Position = position;
    }

    /// <summary>Turns so that the own z axis points at a point of the world.</summary>
    public void LookAt(Vector3 worldPoint, Vector3 worldUp)
    {
        var forward = worldPoint - Position;
        if (forward.LengthSquared() < 1e-12f) return;
        forward = Vector3.Normalize(forward);
        var right = Vector3.Cross(worldUp, forward);
        if (right.LengthSquared() < 1e-12f) return;
        right = Vector3.Normalize(right);
        var up = Vector3.Cross(forward, right);
        Rotation = Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Whether the world has this transform on its list of those that moved.</summary>
    internal bool IsNoted { get; set; }

    internal void ParentChanged() => Changed();

    private void Changed()
    {
        version++;
        entity.World.NoteMoved(this);
    }

    private void Refresh()
    {
        var parent = Parent;
        var parentVersion = parent?.WorldVersion ?? 0;
        if (seenVersion == version && seenParentVersion == parentVersion && ReferenceEquals(seenParent, parent)) return;
        localToWorld = parent is null ? LocalMatrix : LocalMatrix * parent.localToWorld;
        seenVersion = version;
        seenParentVersion = parentVersion;
        seenParent = parent;
        worldVersion++;
    }
}
