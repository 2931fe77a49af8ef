using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Parts;

/// <summary>What the tables need to know of a part of the body. Places are in metres, in the frame of the part's set: x to the body's left, y up, z to the front.</summary>
public sealed record PartEntry
{
    public required string Name { get; init; }

    /// <summary>The part set (GLB file) that holds the part.</summary>
    public required string Set { get; init; }

    public string Chinese { get; init; } = "";
    public string English { get; init; } = "";

    /// <summary>What it is made of: bone, muscle, artery, ...</summary>
    public string Tissue { get; init; } = "";

    /// <summary>The region of the body where it lies: a part of the small figure.</summary>
    public string Region { get; init; } = "";

    /// <summary>Its layer among the parts of its system, from 1 at the bones outwards.</summary>
    public int Layer { get; init; }

    /// <summary>The number of its system's menu in the viewer, or 0.</summary>
    public int Menu { get; init; }

    /// <summary>The body system that it belongs to.</summary>
    public string System { get; init; } = "";

    /// <summary>The group that is picked and shown as one with it, or nothing.</summary>
    public string Group { get; init; } = "";

    /// <summary>Which views have it.</summary>
    public Presence Only { get; init; }

    /// <summary>What its row of names marks it as.</summary>
    public string Marks { get; init; } = "";

    /// <summary>It is no part of the body: tables pick it only by its set, and know nothing else of it.</summary>
    public bool IsAid { get; init; }

    /// <summary>Of an aid on an area: the sum of its normals.</summary>
    public Vector3 Facing { get; init; }

    /// <summary>Of a marker: the parts that lie over it, seen from outside, parted by commas.</summary>
    public string Covers { get; init; } = "";

    public Vector3 Position { get; init; }
    public Vector3 Lowest { get; init; }
    public Vector3 Highest { get; init; }

    /// <summary>From where to where it reaches in height as it was described, in the description's millimetres.</summary>
    public (float Lowest, float Highest) Described { get; init; } = (BuiltPart.Origin.Y, BuiltPart.Origin.Y);
}
