using System.Numerics;

namespace Osmer.Engine;

/// <summary>What is shown of a body between two heights: parts that lead on beyond them end there in a flat face.</summary>
/// <param name="lowest">In the metres of the set.</param>
/// <param name="highest">The same.</param>
/// <param name="leading">The names of the parts that lead on; all others stay whole.</param>
/// <param name="lookInside">How a part looks where it was cut.</param>
/// <param name="lowestEnd">What ends above it belongs to the organs that hang below the lowest height, and isn't cut there.</param>
public sealed class Excerpt(float lowest, float highest, IReadOnlySet<string> leading, Func<Mesh, CutLook> lookInside, float lowestEnd = float.MaxValue)
{
    /// <summary>The set without the ends of these parts; the same one when none reaches so far.</summary>
    public PartSet Of(PartSet set)
    {
        if (set.Bones.Count > 0 || set.Tracks.Count > 0) return set;
        var parts = new PartNode[set.Roots.Count];
        Parallel.For(0, parts.Length, i => parts[i] = Of(set.Roots[i]));
        return parts.SequenceEqual(set.Roots) ? set : new PartSet(set.Name, parts);
    }

    private PartNode Of(PartNode part)
    {
        if (!part.IsPlain || part.Mesh is not { } whole || !leading.Contains(part.Name)) return part;
        var mesh = whole.Bounds.Min.Y + part.Position.Y > lowestEnd ? whole : Cut(whole, new Plane(Vector3.UnitY, part.Position.Y - lowest));
        mesh = Cut(mesh, new Plane(-Vector3.UnitY, highest - part.Position.Y));
        return mesh == whole ? part : part.With(mesh);
    }

    /// <summary>What lies beyond the plane as a whole isn't the region's, and stays as it is.</summary>
    private Mesh Cut(Mesh mesh, Plane plane)
    {
        if (new Solid(mesh).Cut(plane, lookInside(mesh)) is not { } cut) return mesh;
        return cut.Faces is [{ Closing: { } face }] ? cut.Surface.Joined(face) : cut.Surface;
    }
}
