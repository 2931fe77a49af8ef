using System.Numerics;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Where a hollow part is open: what lies beyond a plane, within a reach of its point, is cut off straight.</summary>
public sealed class Mouth : Shape
{
    /// <summary>The border of a cut lies this near to its plane.</summary>
    private const float Flat = 0.02f;

    /// <summary>So far two parts that open into each other overlap, so that no light shows between them.</summary>
    private const float Overlap = 0.25f;

    private readonly Lazy<(Vector3 Place, Vector3 Outward)> mouth;
    private readonly float reach;

    public Mouth(Vector3 place, Vector3 outward, float reach) : this(new(() => (place, outward)), reach)
    {
    }

    private Mouth(Lazy<(Vector3 Place, Vector3 Outward)> described, float reach) =>
        (mouth, this.reach) = (new(() => (described.Value.Place + Vector3.Normalize(described.Value.Outward) * Overlap, Vector3.Normalize(described.Value.Outward))), reach);

    private Vector3 Place => mouth.Value.Place;

    private Vector3 Normal => mouth.Value.Outward;

    public override Bounds Bounds => new(new Vector3(-1e4f), new Vector3(1e4f));

    /// <summary>The mouth as the region that stays.</summary>
    public override float Distance(Vector3 point) => MathF.Min(Vector3.Dot(point - Place, Normal), reach - Vector3.Distance(point, Place));

    public bool Meets(Mouth other) => Vector3.Distance(Place, other.Place) < 1;

    public Mouth Moved(Displacement pulls) => new(
        new Lazy<(Vector3, Vector3)>(() =>
        {
            var (middle, ahead) = (pulls.Moved(Place - Normal * Overlap), pulls.Moved(Place + Normal));
            return (middle, ahead - middle);
        }),
        reach);

    /// <summary>Joins the open edges of wall and lining by the flat face between them.</summary>
    public void Close(Mesh mesh, Vector3 colour)
    {
        var across = Vector3.Normalize(Vector3.Cross(Normal, MathF.Abs(Normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var along = Vector3.Cross(Normal, across);
        var rings = Rings(mesh);
        int[] corners = [.. rings.SelectMany(ring => ring)];
        if (corners.Length == 0) return;
        var rim = Array.ConvertAll(corners, corner => mesh.Positions[corner]);
        var (first, next) = (mesh.Positions.Length, 0);
        var numbered = rings.ConvertAll(ring => ring.ConvertAll(_ => next++));
        var face = FlatFiller.Fill(Array.ConvertAll(rim, point => new Vector2(Vector3.Dot(point, across), Vector3.Dot(point, along))), numbered);
        mesh.Positions = [.. mesh.Positions, .. rim];
        mesh.Normals = [.. mesh.Normals, .. Enumerable.Repeat(Normal, rim.Length)];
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

    private bool IsOnRim(Vector3 point) => MathF.Abs(Vector3.Dot(point - Place, Normal)) < Flat && Vector3.Distance(point, Place) < reach;
}
