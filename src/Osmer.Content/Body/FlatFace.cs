using System.Numerics;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Closes a surface where it has been cut along a plane.</summary>
public static class FlatFace
{
    /// <param name="mesh">Gets the face.</param>
    /// <param name="rim">The open edges on the plane. Where they leave it the face ends straight.</param>
    /// <param name="normal">Which way the face looks.</param>
    /// <param name="colour">That of the face.</param>
    /// <param name="lit">The normal by which a corner of the rim is lit, where the face shouldn't stand out.</param>
    public static void Close(Mesh mesh, IEnumerable<(int From, int To)> rim, Vector3 normal, Vector3 colour, Func<int, Vector3>? lit = null)
    {
        var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var along = Vector3.Cross(normal, across);
        var rings = Rings(rim);
        int[] corners = [.. rings.SelectMany(ring => ring)];
        if (corners.Length == 0) return;
        var places = Array.ConvertAll(corners, corner => mesh.Positions[corner]);
        var (first, next) = (mesh.Positions.Length, 0);
        var numbered = rings.ConvertAll(ring => ring.ConvertAll(_ => next++));
        var face = FlatFiller.Fill(Array.ConvertAll(places, point => new Vector2(Vector3.Dot(point, across), Vector3.Dot(point, along))), numbered);
        mesh.Positions = [.. mesh.Positions, .. places];
        mesh.Normals = [.. mesh.Normals, .. corners.Select(lit ?? (_ => normal))];
        mesh.Colours = [.. mesh.Colours, .. Enumerable.Repeat(colour, places.Length)];
        mesh.Openness = [.. mesh.Openness, .. Enumerable.Repeat(1f, places.Length)];
        mesh.Textures = [.. mesh.Textures, .. new Vector2[places.Length]];
        mesh.Triangles = [.. mesh.Triangles, .. face.Select(corner => first + corner)];
    }

    /// <summary>The open edges one after the other, run so that the face between them looks outward.</summary>
    private static List<List<int>> Rings(IEnumerable<(int From, int To)> rim)
    {
        var next = new Dictionary<int, int>();
        foreach (var (from, to) in rim) next[to] = from;
        var starts = new Queue<int>(next.Keys.Except(next.Values));
        var rings = new List<List<int>>();
        while (next.Count > 0)
        {
            var ring = new List<int>();
            var at = starts.TryDequeue(out var start) ? start : next.Keys.First();
            for (; next.Remove(at, out var to); at = to) ring.Add(at);
            if (ring.Count > 0 && at != ring[0]) ring.Add(at);
            if (ring.Count > 2) rings.Add(ring);
        }

        return rings;
    }
}
