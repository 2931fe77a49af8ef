using System.Numerics;
using Assimp;

namespace Osmer.Engine;

/// <summary>Collects the nodes of imported files as parts of our space: one mesh each, none below another.</summary>
internal sealed class ImportedParts
{
    /// <summary>Files turn x to the body's left, our world to its right.</summary>
    private static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    private readonly HashSet<string> names = [];

    public List<PartNode> All { get; } = [];

    /// <summary>Adds a node, which stands at <paramref name="place"/> in its file, and all below it.</summary>
    public void Add(Assimp.Scene scene, Node node, Matrix4x4 place)
    {
        // The library makes a mesh for each material of a node, and others for its points and lines.
        var pieces = node.MeshIndices.Select(index => scene.Meshes[index]).Where(mesh => mesh.HasFaces && mesh.Faces[0].IndexCount == 3).ToList();
        if (pieces.Count > 0)
        {
            var (name, ours) = (FreeName(node.Name), place * Mirror);
            All.Add(new PartNode { Name = name, Position = ours.Translation, Mesh = Join(name, pieces, scene.Materials, ours) });
        }

        foreach (var child in node.Children) Add(scene, child, Matrix4x4.Transpose(child.Transform) * place);
    }

    /// <summary>Turn and size go into the vertices, for nested nodes can shear, which no pose can.</summary>
    private static Mesh Join(string name, List<Assimp.Mesh> pieces, List<Material> materials, Matrix4x4 place)
    {
        var normalTurn = Matrix4x4.Invert(place, out var back) ? Matrix4x4.Transpose(back) : Matrix4x4.Identity;
        var isMirrored = place.GetDeterminant() < 0;
        var (positions, indices, colours) = (new List<Vector3>(), new List<int>(), new List<uint>());
        foreach (var piece in pieces)
        {
            var first = positions.Count;
            foreach (var corners in piece.Faces.Select(face => face.Indices))
                indices.AddRange([first + corners[0], first + corners[isMirrored ? 2 : 1], first + corners[isMirrored ? 1 : 2]]);
            positions.AddRange(piece.Vertices.Select(point => Vector3.TransformNormal(point, place)));
            var diffuse = piece.MaterialIndex < materials.Count ? materials[piece.MaterialIndex].ColorDiffuse : Vector4.One;
            colours.AddRange(piece.HasVertexColors(0)
                ? piece.VertexColorChannels[0].Select(colour => Pack(colour * diffuse, colour.W))
                : Enumerable.Repeat(Pack(diffuse, 1), piece.VertexCount));
        }

        var normals = pieces.TrueForAll(piece => piece.HasNormals)
            ? pieces.SelectMany(piece => piece.Normals).Select(normal => Unit(Vector3.TransformNormal(normal, normalTurn))).ToArray()
            : null;
        var coordinates = pieces.TrueForAll(piece => piece.TextureCoordinateChannelCount > 0)
            ? pieces.SelectMany(piece => piece.TextureCoordinateChannels[0]).Select(point => new Vector2(point.X, point.Y)).ToArray()
            : null;
        return new Mesh([.. positions], [.. indices], normals, coordinates, [.. colours], name);
    }

    private static Vector3 Unit(Vector3 normal) => normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : Vector3.UnitY;

    private static uint Pack(Vector4 colour, float light)
    {
        return Channel(colour.X) | (Channel(colour.Y) << 8) | (Channel(colour.Z) << 16) | (Channel(light) << 24);

        static uint Channel(float value) => (uint)MathF.Round(Math.Clamp(value, 0f, 1f) * 255f);
    }

    /// <summary>Parts are found by their names, and two files may use the same.</summary>
    private string FreeName(string wanted)
    {
        var name = wanted;
        for (var number = 2; !names.Add(name); number++) name = $"{wanted}_{number}";
        return name;
    }
}
