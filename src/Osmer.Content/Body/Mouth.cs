using System.Numerics;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Where a hollow part is open: what lies beyond a plane, within a reach of its point, is cut off straight.</summary>
public sealed class Mouth(Vector3 place, Vector3 outward, float reach) : Shape
{
    /// <summary>The border of a cut lies this near to its plane.</summary>
    private const float Flat = 0.02f;

    /// <summary>So far two parts that open into each other overlap, so that no light shows between them.</summary>
    private const float Overlap = 0.25f;

    private readonly Vector3 normal = Vector3.Normalize(outward);
    private readonly Vector3 place = place + Vector3.Normalize(outward) * Overlap;

    public override Bounds Bounds => new(new Vector3(-1e4f), new Vector3(1e4f));

    /// <summary>The mouth as the region that stays.</summary>
    public override float Distance(Vector3 point) => MathF.Min(Vector3.Dot(point - place, normal), reach - Vector3.Distance(point, place));

    public bool Meets(Mouth other) => Vector3.Distance(place, other.place) < 1;

    public Mouth Moved(Pulls pulls)
    {
        var (middle, ahead) = (pulls.Moved(place - normal * Overlap), pulls.Moved(place + normal));
        return new Mouth(middle, ahead - middle, reach);
    }

    /// <summary>Joins the open edges of wall and lining by the flat face between them.</summary>
    public void Close(Mesh mesh, Vector3 colour)
    {
        var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var along = Vector3.Cross(normal, across);
        var rings = Rings(mesh);
        int[] corners = [.. rings.SelectMany(ring => ring)];
        if (corners.Length == 0) return;
        var rim = Array.ConvertAll(corners, corner => mesh.Positions[corner]);
        var (first, next) = (mesh.Positions.Length, 0);
        var numbered = rings.ConvertAll(ring => ring.ConvertAll(_ => next++));
        var face = FlatFiller.Fill(Array.ConvertAll(rim, point => new Vector2(Vector3.Dot(point, across), Vector3.Dot(point, along))), numbered);
        mesh.Positions = [.. mesh.Positions, .. rim];
        mesh.Normals = [.. mesh.Normals, .. Enumerable.Repeat(normal, rim.Length)];
        mesh.Colours = [.. mesh.Colours, .. Enumerable.Repeat(colour, rim.Length)];
        mesh.Openness = [.. mesh.Openness, .. Enumerable.Repeat(1f, rim.Length)];
        mesh.Textures = [.. mesh.Textures, .. new Vector2[rim.Length]];
        mesh.Triangles = [.. mesh.Triangles, .. face.Select(corner => first + corner)];
    }

    /// <summary>The open edges on the plane one after the other, run so that the face between them looks outward.</summary>
    private List<List<int>> Rings(Mesh mesh)
    {
        var next = new Dictionary<int, int>();
        foreach (var (from, to) in mesh.Rim())
        {
            if (IsOnRim(mesh.Positions[from]) && IsOnRim(mesh.Positions[to])) next[to] = from;
        }

        var rings = new List<List<int>>();
        while (next.Count > 0)
        {
            var ring = new List<int>();
            for (var at = next.Keys.First(); next.Remove(at, out var to); at = to) ring.Add(at);
            if (ring.Count > 2) rings.Add(ring);
        }

        return rings;
    }

    private bool IsOnRim(Vector3 point) => MathF.Abs(Vector3.Dot(point - place, normal)) < Flat && Vector3.Distance(point, place) < reach;
}
