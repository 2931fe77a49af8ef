using System.Numerics;

namespace Osmer.Engine;

/// <summary>What is needed of a drawing to choose whether, when and from where in the card's memory it is drawn.</summary>
internal struct PartPlace
{
    public Vector3 Centre;
    public float Radius;
    public int Anchor;
    public int Layers;
    public bool IsShown, IsSolid, IsInvisible;

    /// <summary>Its inner side is never seen while it is solid.</summary>
    public bool IsClosed;

    public bool IsLit, IsFibrous;

    /// <summary>It is a piece of a cover, such as the skin, which looks like one surface when it is faded.</summary>
    public bool IsVeil;

    /// <summary>Its matrix turns left into right, and with that its triangles around.</summary>
    public bool IsMirrored;

    public bool IsOutlined;

    /// <summary>It is seen also where others cover it.</summary>
    public bool ShinesThrough;

    /// <summary>It shines by itself, as what was chosen does.</summary>
    public bool IsGlowing;

    public Texture? Texture, Decal;

    /// <summary>Where the mesh lies on the card; no indices mean that it isn't there yet.</summary>
    public int IndexCount, FirstVertex;

    /// <summary>Where its indices begin, in bytes.</summary>
    public nint FirstIndex;

    /// <summary>Its indices have four bytes, not two.</summary>
    public bool HasManyVertices;

    /// <summary>Which pieces of its mesh could be seen in the last picture. Only a guess for the next one.</summary>
    public bool[]? Seen;

    /// <summary>Those pieces, once somebody has asked for them. A mesh that bends is one piece, for others would be nowhere for long.</summary>
    public Patch[]? Patches;
}
