using System.Numerics;

namespace Osmer.Engine;

/// <summary>Collects the nodes of imported files as parts of our space: one mesh each, none below another.</summary>
internal sealed class ImportedParts
{
    /// <summary>Far more than a whole body has. Each node gets its own copy of a mesh, so that a small file could fill the memory.</summary>
    private const int MostPoints = 30_000_000;

    /// <summary>Files turn x to the body's left, our world to its right.</summary>
    private static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>How often each name was wanted.</summary>
    private readonly Dictionary<string, int> names = [];
    private int points;

    public List<PartNode> All { get; } = [];

    /// <summary>Adds a node, which stands at <paramref name="place"/> in its file, and all below it.</summary>
    public void Add(ModelDump model, ModelDump.Node node, Matrix4x4 place)
    {
        // The tool makes a mesh for each material of a node, and others for its points and lines.
        var pieces = node.Meshes.Select(index => model.Meshes[index]).Where(mesh => mesh.Corners.Length > 0).ToList();
        if (pieces.Count > 0)
        {
            points += pieces.Sum(piece => piece.Positions.Length);
            if (points > MostPoints) throw new InvalidDataException($"Its parts have more than {MostPoints} points.");
            var (name, ours) = (FreeName(node.Name), place * Mirror);
            All.Add(new PartNode { Name = name, Position = ours.Translation, Mesh = Join(name, pieces, model.Colours, ours) });
        }

        foreach (var child in node.Children) Add(model, child, child.Place * place);
    }

    /// <summary>Turn and size go into the vertices, for nested nodes can shear, which no pose can.</summary>
    private static Mesh Join(string name, List<ModelDump.Piece> pieces, Vector4[] materials, Matrix4x4 place)
    {
        var normalTurn = Matrix4x4.Invert(place, out var back) ? Matrix4x4.Transpose(back) : Matrix4x4.Identity;
        var isMirrored = place.GetDeterminant() < 0;
        var (positions, indices, colours) = (new List<Vector3>(), new List<int>(), new List<uint>());
        foreach (var piece in pieces)
        {
            var first = positions.Count;
            for (var i = 0; i < piece.Corners.Length; i += 3)
                indices.AddRange([first + piece.Corners[i], first + piece.Corners[i + (isMirrored ? 2 : 1)], first + piece.Corners[i + (isMirrored ? 1 : 2)]]);
            positions.AddRange(piece.Positions.Select(point => Vector3.TransformNormal(point, place)));
            var diffuse = piece.Material < materials.Length ? materials[piece.Material] : Vector4.One;
            colours.AddRange(piece.Colours?.Select(colour => Pack(colour * diffuse, colour.W)) ?? Enumerable.Repeat(Pack(diffuse, 1), piece.Positions.Length));
        }

        // A surface has them for all its points or for none.
        var normals = pieces.TrueForAll(piece => piece.Normals is not null)
            ? pieces.SelectMany(piece => piece.Normals!).Select(normal => Unit(Vector3.TransformNormal(normal, normalTurn))).ToArray()
            : null;
        var coordinates = pieces.TrueForAll(piece => piece.Coordinates is not null)
            ? pieces.SelectMany(piece => piece.Coordinates!).Select(point => new Vector2(point.X, point.Y)).ToArray()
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
        while (!names.TryAdd(name, 1)) name = $"{wanted}_{++names[wanted]}";
        return name;
    }
}
