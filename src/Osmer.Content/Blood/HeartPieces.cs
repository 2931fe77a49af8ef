using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Blood;

/// <summary>Cuts the heart open through its four chambers, and shares each half out among named places.</summary>
internal static class HeartPieces
{
    private const float Millimetres = 1000;

    /// <summary>Triangles on the border of two pieces are halved down to this length in millimetres.</summary>
    private const float FinestEdge = 0.8f;

    /// <summary>Where it is opened, in the places of the description.</summary>
    public static readonly Vector3 Middle = new(8, 1280, 30);

    private static readonly Vector3 Front = Vector3.Normalize(new(0.25f, 0.6f, 0.76f)), Flesh = new(0.72f, 0.33f, 0.29f);

    /// <summary>For each place the surface of one half that is nearer to it than to the others.</summary>
    public static Mesh[] Share(Mesh heart, Vector3 middle, bool isFront, IReadOnlyList<Vector3> places)
    {
        var pieces = places.Select(_ => new List<Corner>()).ToArray();
        foreach (var triangle in Half(heart, middle, isFront ? Front : -Front).Chunk(3)) Add(triangle[0], triangle[1], triangle[2]);
        return Array.ConvertAll(pieces, MeshOf);

        int Owner(Vector3 point) => Enumerable.Range(0, places.Count).MinBy(place => Vector3.DistanceSquared(places[place], point));

        void Add(Corner a, Corner b, Corner c)
        {
            float ab = Vector3.Distance(a.Point, b.Point), bc = Vector3.Distance(b.Point, c.Point), ca = Vector3.Distance(c.Point, a.Point);
            if (ab < bc || ab < ca) (a, b, c, ab) = bc >= ca ? (b, c, a, bc) : (c, a, b, ca);
            var owner = Owner(a.Point);
            if (ab < FinestEdge || (owner == Owner(b.Point) && owner == Owner(c.Point)))
            {
                pieces[owner].AddRange([a, b, c]);
                return;
            }

            var middle = new Corner((a.Point + b.Point) / 2, Vector3.Normalize(a.Normal + b.Normal), (a.Colour + b.Colour) / 2);
            Add(a, middle, c);
            Add(middle, b, c);
        }
    }

    /// <summary>The corners of the triangles on one side, with the face that closes the cut walls.</summary>
    private static IEnumerable<Corner> Half(Mesh heart, Vector3 middle, Vector3 side)
    {
        var whole = new Engine.Mesh(
            Array.ConvertAll(heart.Positions, point => (point - middle) / Millimetres), heart.Triangles, heart.Normals,
            colours: Array.ConvertAll(heart.Colours, Packed));
        var half = new Engine.Solid(whole).Cut(new Plane(side, 0), default) ?? throw new InvalidDataException("the heart doesn't lie where it is cut open");
        return
        [
            .. half.Surface.Indices.Select(index => At(half.Surface, index, Areas.Tints.Channels(half.Surface.Colours![index]) / 255)),
            .. half.Faces.SelectMany(face => face.Closing!.Indices.Select(index => At(face.Closing, index, Flesh) with { Normal = -side })),
        ];

        Corner At(Engine.Mesh mesh, int index, Vector3 colour) => new(mesh.Positions[index] * Millimetres + middle, mesh.Normals[index], colour);

        static uint Packed(Vector3 colour) => Byte(colour.X) << 16 | Byte(colour.Y) << 8 | Byte(colour.Z);

        static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255);
    }

    private static Mesh MeshOf(List<Corner> corners)
    {
        var numbers = corners.Distinct().Index().ToDictionary(entry => entry.Item, entry => entry.Index);
        return new Mesh
        {
            Positions = [.. numbers.Keys.Select(corner => corner.Point)],
            Normals = [.. numbers.Keys.Select(corner => corner.Normal)],
            Colours = [.. numbers.Keys.Select(corner => corner.Colour)],
            Openness = [.. numbers.Keys.Select(_ => 1f)],
            Textures = new Vector2[numbers.Count],
            Triangles = [.. corners.Select(corner => numbers[corner])],
        };
    }

    private readonly record struct Corner(Vector3 Point, Vector3 Normal, Vector3 Colour);
}
