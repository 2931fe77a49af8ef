using System.Numerics;

namespace Osmer.Engine;

/// <summary>A named part of a set: where it stands below its parent, its mesh, and what its file tells about it.</summary>
public sealed class PartNode
{
    public required string Name { get; init; }

    public Vector3 Position { get; init; }

    public Quaternion Rotation { get; init; } = Quaternion.Identity;

    public Vector3 Scale { get; init; } = Vector3.One;

    public Mesh? Mesh { get; init; }

    /// <summary>The bones that the mesh follows, when it bends.</summary>
    public Skin? Skin { get; init; }

    /// <summary>The bone of its set below which the part stands; -1 for none.</summary>
    public int Carrier { get; init; } = -1;

    public Surface Surface { get; init; } = Surface.Plain;

    public Texture? Texture { get; init; }

    /// <summary>The tag that its entity gets; empty leaves it untagged.</summary>
    public string Tag { get; init; } = "";

    /// <summary>Whether rays hit the part; "collider": false in the file's extras switches that off.</summary>
    public bool HasCollider { get; init; } = true;

    /// <summary>Whether the part is drawn; "drawing": false in the file's extras leaves only its collider.</summary>
    public bool HasDrawing { get; init; } = true;

    public IReadOnlyList<PartNode> Children { get; init; } = [];

    /// <summary>It stands upright, bends by nothing and carries nothing, so its surface can get another shape.</summary>
    internal bool IsPlain => Rotation.IsIdentity && Scale == Vector3.One && Skin is null && Children.Count == 0;

    /// <summary>The part with other measures, in its old place; one that stands turned, scaled or bent stays as it is.</summary>
    /// <param name="measures">Those of the set.</param>
    /// <param name="own">Gives the part its surface.</param>
    internal PartNode Reshaped(Reshaping measures, PartNode? own)
    {
        var surface = own ?? this;
        return IsPlain ? With(surface.Mesh is { } mesh ? measures.Moved(mesh, surface.Position, Position) : null, surface) : this;
    }

    /// <summary>The part with another surface.</summary>
    /// <param name="mesh">Its shape.</param>
    /// <param name="look">Whose look it has; null for its own.</param>
    internal PartNode With(Mesh? mesh, PartNode? look = null) => new()
    {
        Name = Name,
        Position = Position,
        Mesh = mesh,
        Carrier = Carrier,
        Surface = (look ?? this).Surface,
        Texture = (look ?? this).Texture,
        Tag = Tag,
        HasCollider = HasCollider,
        HasDrawing = HasDrawing,
    };
}
