using System.Numerics;

namespace Osmer.Engine;

/// <summary>A surface of triangles in main memory, shared by all that draw it or catch rays with it.</summary>
/// <remarks>The arrays are not written to after the mesh was made. Seen from outside, a triangle runs clockwise.</remarks>
public sealed class Mesh
{
    private readonly Lazy<TriangleTree> tree;
    private Patch[]? patches;

    public Mesh(Vector3[] positions, int[] indices, Vector3[]? normals = null, Vector2[]? textureCoordinates = null, uint[]? colours = null, string name = "")
        : this(positions, Checked(indices, positions, name), normals, name)
    {
        CheckLength(textureCoordinates, positions, name, "texture coordinates");
        CheckLength(colours, positions, name, "colours");
        TextureCoordinates = textureCoordinates is null ? null : new(textureCoordinates);
        Colours = colours;
    }

    private Mesh(Vector3[] positions, IndexList indices, Vector3[]? normals, string name)
    {
        CheckLength(normals, positions, name, "normals");
        Name = name;
        Positions = positions;
        Indices = indices;
        Normals = new(normals ?? MeshShapes.SmoothNormals(positions, indices));
        Bounds = Bounds.Of(positions);
        tree = new Lazy<TriangleTree>(() => new TriangleTree(this));
    }

    public string Name { get; }

    public Vector3[] Positions { get; }

    public PackedList<PackedNormal, Vector3> Normals { get; }

    public PackedList<PackedCoordinate, Vector2>? TextureCoordinates { get; private init; }

    /// <summary>Colours at the vertices as amounts of light: red in the lowest byte, then green, blue and the light that reaches the place (255: all).</summary>
    public uint[]? Colours { get; private init; }

    /// <summary>The mean of these colours, from 0 to 1; white without any.</summary>
    public Vector3 MeanColour
    {
        get
        {
            if (Colours is not { Length: > 0 } colours) return Vector3.One;
            var sum = Vector3.Zero;
            foreach (var colour in colours) sum += new Vector3(colour & 255, (colour >> 8) & 255, (colour >> 16) & 255);
            return sum / (255f * colours.Length);
        }
    }

    public IndexList Indices { get; }

    public int TriangleCount => Indices.Length / 3;

    public Bounds Bounds { get; }

    /// <summary>The pieces in which it is drawn; only the thread that draws asks for them.</summary>
    internal Patch[] Patches => patches ??= Patch.Of(Positions, Indices);

    /// <summary>Finds the triangles on a ray; built on first use, from any thread.</summary>
    internal TriangleTree Tree => tree.Value;

    /// <summary>The same surface with its vertices in other places; shares with this one what stays.</summary>
    public Mesh Moved(Vector3[] positions, Vector3[]? normals = null)
    {
        CheckLength(positions, Positions, Name, "new positions");
        return new Mesh(positions, Indices, normals, Name) { TextureCoordinates = TextureCoordinates, Colours = Colours };
    }

    /// <summary>This surface and another one together, with the look of this one.</summary>
    public Mesh Joined(Mesh other) => new(
        [.. Positions, .. other.Positions],
        [.. Indices, .. other.Indices.Select(index => index + Positions.Length)],
        [.. Normals, .. other.Normals],
        TextureCoordinates is null ? null : [.. TextureCoordinates, .. other.TextureCoordinates ?? Enumerable.Repeat(Vector2.Zero, other.Positions.Length)],
        Colours is null ? null : [.. Colours, .. other.Colours ?? Enumerable.Repeat(uint.MaxValue, other.Positions.Length)],
        Name);

    private static IndexList Checked(int[] indices, Vector3[] positions, string name)
    {
        if (indices.Length % 3 != 0) throw new ArgumentException($"Mesh '{name}' has {indices.Length} indices, which make no whole triangles.");
        foreach (var index in indices)
            if ((uint)index >= (uint)positions.Length) throw new ArgumentException($"Mesh '{name}' has no vertex {index}.");
        return new IndexList(indices, positions.Length);
    }

    private static void CheckLength<T>(T[]? values, Vector3[] positions, string name, string what)
    {
        if (values is not null && values.Length != positions.Length)
            throw new ArgumentException($"Mesh '{name}' has {positions.Length} positions but {values.Length} {what}.");
    }
}
