using System.Numerics;

namespace Osmer.Engine;

/// <summary>Makes the edge that a cut sheet shows: a band below its surface, as broad as the sheet is thick.</summary>
internal static class SheetEdge
{
    /// <summary>A sheet that a cut meets at a slant shows more of itself, but at most this many times its thickness.</summary>
    private const float Broadest = 3;

    /// <summary>How far the band lies above the plane, in metres: over the faces of all solids, for nothing lies within a sheet.</summary>
    private const float OuterLift = 0.0006f;

    /// <summary>It slopes inwards, so that of two bands in a thin fold each is seen up to the middle.</summary>
    private const float InnerLift = 0.0005f;

    public static CutFace? Make(List<CutEdge> border, Vector3 normal, CutLook look)
    {
        if (border.Count == 0) return null;
        var rim = Math.Clamp(look.RimWidth / look.SheetThickness, 0, 1);
        var positions = new List<Vector3>(6 * border.Count);
        var indices = new List<int>(12 * border.Count);
        foreach (var edge in border)
        {
            var first = positions.Count;
            var aside = Vector3.Cross(normal, edge.To - edge.From);
            AddRow(edge.From, InwardsFrom(edge.FromNormal, aside));
            AddRow(edge.To, InwardsFrom(edge.ToNormal, aside));
            for (var i = first; i < first + 2; i++) indices.AddRange([i, i + 3, i + 4, i, i + 4, i + 1]);
        }

        uint[] colours = [look.Rim, look.Inside, look.Inside];
        return new CutFace(null, new Mesh(
            [.. positions], [.. indices], [.. Enumerable.Repeat(normal, positions.Count)], colours: [.. positions.Select((_, i) => colours[i % colours.Length])]));

        void AddRow(Vector3 corner, Vector3 inwards)
        {
            foreach (var depth in (ReadOnlySpan<float>)[0, rim, 1]) positions.Add(corner + inwards * depth + normal * float.Lerp(OuterLift, InnerLift, depth));
        }

        // Neighbouring sheets share the normals at their seams, and so do their bands.
        Vector3 InwardsFrom(Vector3 surface, Vector3 aside)
        {
            var way = normal * Vector3.Dot(surface, normal) - surface;
            var share = way.Length();
            if (share < 1e-3f) return aside == default ? default : Vector3.Normalize(aside) * look.SheetThickness * Broadest;
            return way / share * look.SheetThickness * MathF.Min(1 / share, Broadest);
        }
    }
}
