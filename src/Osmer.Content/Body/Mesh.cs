using System.Numerics;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Triangles of one part, with what the picture and the model file need at each corner.</summary>
public sealed class Mesh
{
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];
    public Vector3[] Colours = [];

    /// <summary>How much of the light around reaches each vertex, from 0 deep in a hollow to 1.</summary>
    public float[] Openness = [];
    public Vector2[] Textures = [];
    public int[] Triangles = [];

    /// <summary>The texture coordinates run across (millimetres) and along (0 to 1) the fibres, so that one streaky texture suits all muscles.</summary>
    public bool Fibrous;

    /// <summary>While the mesh is being made: the vertices on the border of a paint, each with the direction across it.</summary>
    public readonly Dictionary<int, Vector3> Borders = [];

    public Bounds Bounds => Positions.Aggregate(Bounds.Empty, (box, point) => box.With(point));

    /// <summary>What the surface encloses, in millilitres; the room inside a hollow part doesn't count.</summary>
    public float Volume =>
        Enumerable.Range(0, Triangles.Length / 3)
            .Sum(t => Vector3.Dot(Positions[Triangles[t * 3]], Vector3.Cross(Positions[Triangles[t * 3 + 1]], Positions[Triangles[t * 3 + 2]]))) / 6000;

    /// <summary>Edges without a partner: zero for a closed surface. Vertices in the same place count as one.</summary>
    public int OpenEdges()
    {
        var first = new Dictionary<Vector3, int>();
        int[] place = [.. Positions.Select((p, v) => first.TryAdd(p, v) ? v : first[p])];
        var open = new Dictionary<(int, int), int>();
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            for (var j = 0; j < 3; j++)
            {
                var (a, b) = (place[Triangles[i + j]], place[Triangles[i + (j + 1) % 3]]);
                var edge = (Math.Min(a, b), Math.Max(a, b));
                open[edge] = open.GetValueOrDefault(edge) + Math.Sign(b - a);
            }
        }
        return open.Values.Sum(Math.Abs);
    }

    /// <summary>The edges that only one triangle has, in its direction.</summary>
    public HashSet<(int From, int To)> Rim()
    {
        var rim = new HashSet<(int From, int To)>();
        for (var i = 0; i < Triangles.Length; i++)
        {
            var (a, b) = (Triangles[i], Triangles[i % 3 == 2 ? i - 2 : i + 1]);
            if (!rim.Remove((b, a))) rim.Add((a, b));
        }
        return rim;
    }

    /// <summary>Several meshes as one.</summary>
    public static Mesh Joined(IEnumerable<Mesh> meshes)
    {
        List<Mesh> pieces = [.. meshes];
        var (triangles, first) = (new List<int>(), 0);
        foreach (var piece in pieces)
        {
            foreach (var corner in piece.Triangles) triangles.Add(first + corner);
            first += piece.Positions.Length;
        }

        return new Mesh
        {
            Positions = [.. pieces.SelectMany(piece => piece.Positions)],
            Normals = [.. pieces.SelectMany(piece => piece.Normals)],
            Colours = [.. pieces.SelectMany(piece => piece.Colours)],
            Openness = [.. pieces.SelectMany(piece => piece.Openness)],
            Textures = [.. pieces.SelectMany(piece => piece.Textures)],
            Triangles = [.. triangles],
        };
    }

    /// <summary>The same surface with its triangles in <see cref="DrawingOrder"/>, and the vertices in the order in which they need them.</summary>
    public Mesh InDrawingOrder()
    {
        var triangles = DrawingOrder.Of(Positions, Triangles);
        int[] needed = [.. triangles.Distinct()];
        var places = new int[Positions.Length];
        for (var i = 0; i < needed.Length; i++) places[needed[i]] = i;
        return new Mesh
        {
            Positions = Needed(Positions),
            Normals = Needed(Normals),
            Colours = Needed(Colours),
            Openness = Needed(Openness),
            Textures = Needed(Textures),
            Triangles = Array.ConvertAll(triangles, vertex => places[vertex]),
            Fibrous = Fibrous,
        };

        T[] Needed<T>(T[] values) => values.Length == 0 ? values : Array.ConvertAll(needed, vertex => values[vertex]);
    }

    /// <summary>The same surface with its vertices in other places.</summary>
    public Mesh With(Vector3[] positions, Vector3[] normals) => new()
    {
        Positions = positions,
        Normals = normals,
        Colours = Colours,
        Openness = Openness,
        Textures = Textures,
        Triangles = Triangles,
        Fibrous = Fibrous,
    };

    /// <summary>The same surface, seen from its other side.</summary>
    public Mesh TurnedInsideOut()
    {
        var flipped = (int[])Triangles.Clone();
        for (var i = 0; i < flipped.Length; i += 3) (flipped[i], flipped[i + 1]) = (flipped[i + 1], flipped[i]);
        return new Mesh
        {
            Positions = Positions,
            Normals = Array.ConvertAll(Normals, normal => -normal),
            Colours = Colours,
            Openness = Openness,
            Textures = Textures,
            Triangles = flipped,
            Fibrous = Fibrous,
        };
    }

    /// <summary>The same on the other side of the body.</summary>
    public Mesh Mirrored()
    {
        static Vector3 Flip(Vector3 v) => v with { X = -v.X };
        var flipped = (int[])Triangles.Clone();
        for (var i = 0; i < flipped.Length; i += 3) (flipped[i], flipped[i + 1]) = (flipped[i + 1], flipped[i]);
        return new Mesh
        {
            Positions = Array.ConvertAll(Positions, Flip),
            Normals = Array.ConvertAll(Normals, Flip),
            Colours = Colours,
            Openness = Openness,
            Textures = Textures,
            Triangles = flipped,
            Fibrous = Fibrous,
        };
    }
}
