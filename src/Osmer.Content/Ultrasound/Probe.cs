using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Ultrasound;

/// <summary>The model of a linear probe: its face lies at the origin with the long side along x, and its handle points along z.</summary>
internal static class Probe
{
    /// <summary>Of the face, in millimetres.</summary>
    public const float Width = 50;

    private const float Cell = 0.8f, LensHeight = 2.5f, HandleEnd = 80;

    private static readonly Vector3 Housing = new(0.9f, 0.92f, 0.94f), Lens = new(0.2f, 0.22f, 0.26f), Cable = new(0.45f, 0.48f, 0.53f), Mark = new(0.2f, 0.42f, 0.8f);

    /// <summary>Tells which end is the left of the picture.</summary>
    private static readonly Ball Marker = new(new(-Width / 2, 0, 12), new(2.6f, 2.6f, 4.5f), 2);

    public static Mesh Mesh { get; } = Build();

    public static BuiltPart Part { get; } = new(new PartNaming("probe", Lessons.Set, null, "", 0, "", "", ""), "marker", Mesh);

    /// <summary>Takes the model to a place on the skin; a tilt turns it about the long side of its face.</summary>
    public static Matrix4x4 Stand(Position position, Vector3 place, float tiltDegrees = 0)
    {
        var (x, y, z) = (position.Along, Vector3.Cross(position.Outward, position.Along), position.Outward);
        return Matrix4x4.CreateRotationX(float.DegreesToRadians(tiltDegrees)) * Matrix4x4.Create(new(x, 0), new(y, 0), new(z, 0), new Vector4(place, 1));
    }

    /// <summary>The same as a model file has it: in metres, and for the middle of the mesh.</summary>
    public static (Vector3 Place, Quaternion Turn) InFile(Matrix4x4 stand) =>
        ((Vector3.Transform(Part.Centre, stand) - BuiltPart.Origin) / 1000, Quaternion.CreateFromRotationMatrix(stand));

    public static Mesh At(Matrix4x4 stand) => new()
    {
        Positions = Array.ConvertAll(Mesh.Positions, point => Vector3.Transform(point, stand)),
        Normals = Array.ConvertAll(Mesh.Normals, normal => Vector3.TransformNormal(normal, stand)),
        Colours = Mesh.Colours,
        Triangles = Mesh.Triangles,
    };

    private static Mesh Build()
    {
        var shape = new Blend();
        shape.Put(Blend.Join.Add, new Block(new(0, 0, 10), new(Width / 2, 5.5f, 10), 3.5f), 0);
        shape.Put(Blend.Join.Add, new Ball(new(0, 0, 47), new(13, 8.5f, 33), 2.8f), 14);
        shape.Put(Blend.Join.Add, new Ball(new(0, 0, 82), new(4.5f, 4.5f, 16), 2), 4);
        shape.Put(Blend.Join.Add, new Block(new(0, 0, 98), new(2.4f, 2.4f, 14), 2.3f), 2);
        shape.Put(Blend.Join.Add, Marker, 0.5f);
        return Mesh.Joined([Piece(shape, float.MinValue, LensHeight, Lens), Piece(shape, LensHeight, HandleEnd, Housing), Piece(shape, HandleEnd, float.MaxValue, Cable)]);
    }

    /// <summary>Each colour is a piece of its own, for within one mesh colours run into each other.</summary>
    private static Mesh Piece(Shape whole, float from, float to, Vector3 colour)
    {
        var shape = new Blend();
        shape.Put(Blend.Join.Add, whole, 0);
        if (from > float.MinValue) shape.Put(Blend.Join.Keep, new HalfSpace(new(0, 0, from), -Vector3.UnitZ), 0);
        if (to < float.MaxValue) shape.Put(Blend.Join.Keep, new HalfSpace(new(0, 0, to), Vector3.UnitZ), 0);
        var (mesh, _) = Mesher.Build(shape, Cell);
        mesh.Colours = Array.ConvertAll(mesh.Positions, point => Marker.Distance(point) < 0.4f ? Mark : colour);
        (mesh.Openness, mesh.Textures) = (Array.ConvertAll(mesh.Positions, _ => 1f), new Vector2[mesh.Positions.Length]);
        return mesh;
    }
}
