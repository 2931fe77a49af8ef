/*
 * Reads the dump that ModelTool gets from its reader program, once from front to back, into a tree
 * of nodes, the meshes and one colour for each material. The constructor does all of it. The
 * methods share one cursor, and the order of their calls is the file's layout: a read left out or
 * moved shifts what follows. Nodes, meshes and materials end by setting the cursor to the end of
 * their chunk, which passes over what wasn't read.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Osmer.Engine;

/// <summary>The nodes, meshes and colours of a model as the model tool writes them: chunks that each begin with their kind and length.</summary>
internal sealed class ModelDump
{
    private const int VersionAt = 44, PackedAt = 62, HeaderLength = 512, KnownVersion = 1, DeepestNode = 500;
    private const uint SceneChunk = 0x1239, NodeChunk = 0x123C, MeshChunk = 0x1237, MaterialChunk = 0x123D, PropertyChunk = 0x123E;
    /// <summary>
    /// Coordinate sets have the eight bits from 0x100 to 0x8000, colour sets those from 0x10000 on.
    /// </summary>
    private const uint HasPositions = 1, HasNormals = 2, HasTangents = 4, HasCoordinates = 0x100, HasColours = 0x10000;

    private readonly ReadOnlyMemory<byte> file;
    private int at = HeaderLength;

    public ModelDump(ReadOnlyMemory<byte> file)
    {
        this.file = file;
        // The length is tested first, since the other tests read inside the header.
        if (file.Length < HeaderLength || Number(file.Span[VersionAt..]) != KnownVersion || Number(file.Span[(VersionAt + 4)..]) != 0 || file.Span[PackedAt] != 0)
            throw new InvalidDataException("The installed model tool writes a form that this viewer doesn't know.");
        Open(SceneChunk);
        Skip(4);
        var (meshes, materials) = (Count(), Count());
        Skip(16);
        // Tree, meshes and materials lie in the file in this order, so these three assignments
        // can't change places.
        Root = ReadNode(1);
        Meshes = [.. Enumerable.Range(0, meshes).Select(_ => ReadMesh())];
        Colours = [.. Enumerable.Range(0, materials).Select(_ => ReadColour())];
    }

    public Node Root { get; }

    public Piece[] Meshes { get; }

    /// <summary>The colour of each material.</summary>
    public Vector4[] Colours { get; }

    private Node ReadNode(int depth)
    {
        // A stack overflow can't be caught, so the recursion is bounded.
        if (depth > DeepestNode) throw new InvalidDataException("Its parts hang below each other without end.");
        var end = Open(NodeChunk);
        var name = Text();
        // The file keeps the shift in the last column, Matrix4x4 in the last row.
        var place = Matrix4x4.Transpose(Array<Matrix4x4>(1)[0]);
        var (children, meshes) = (Count(), Count());
        Skip(4);
        // Arguments are evaluated from left to right, and have to be: the mesh numbers lie before
        // the child nodes, though the children are counted first.
        var node = new Node(name, place, Array<int>(meshes), [.. Enumerable.Range(0, children).Select(_ => ReadNode(depth + 1))]);
        at = end;
        return node;
    }

    private Piece ReadMesh()
    {
        var end = Open(MeshChunk);
        Skip(4);
        var (points, faces) = (Count(), Count());
        Skip(4);
        var (material, has) = (Count(), (uint)Count());
        var positions = Has(HasPositions) ? Array<Vector3>(points) : [];
        var normals = Has(HasNormals) ? Array<Vector3>(points) : null;
        // Two vectors for each point, read only to get past them.
        if (Has(HasTangents)) Array<Vector3>(checked(points * 2));
        Vector4[]? colours = null;
        // Each set has to be read to get past it, but only the first is kept.
        for (var set = HasColours; Has(set); set <<= 1)
        {
            var read = Array<Vector4>(points);
            colours ??= read;
        }

        Vector3[]? coordinates = null;
        // Without the bound, a mesh with all eight sets would take its first colour flag for a
        // ninth.
        for (var set = HasCoordinates; set < HasColours && Has(set); set <<= 1)
        {
            Skip(4);
            var read = Array<Vector3>(points);
            coordinates ??= read;
        }

        var corners = ReadTriangles(faces, points);
        at = end;
        return new Piece(positions, corners, normals, coordinates, colours, material);

        bool Has(uint part) => (has & part) != 0;
    }

    /// <summary>Points and lines are left out.</summary>
    private int[] ReadTriangles(int faces, int points)
    {
        // A corner takes two bytes with up to 65,535 points and four from 65,536 on.
        var size = points <= ushort.MaxValue ? sizeof(ushort) : sizeof(int);
        var triangles = new List<int>();
        for (var face = 0; face < faces; face++)
        {
            var count = BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));
            var corners = Take(count * size);
            // The corners have been taken by now whatever their count, so a face with 2 or 4 of
            // them is passed over whole.
            for (var i = 0; count == 3 && i < corners.Length; i += size)
                triangles.Add(size == sizeof(ushort) ? BinaryPrimitives.ReadUInt16LittleEndian(corners[i..]) : Number(corners[i..]));
        }

        return [.. triangles];
    }

    private Vector4 ReadColour()
    {
        var end = Open(MaterialChunk);
        var colour = Vector4.One;
        for (var left = Count(); left > 0; left--)
        {
            var next = Open(PropertyChunk);
            var name = Text();
            Skip(8);
            var length = Count();
            Skip(4);
            // Twelve bytes are three floats. A fourth is passed over by the jump to the next
            // property, and without a match the colour stays white.
            if (name == "$clr.diffuse" && length >= 12) colour = new Vector4(Array<Vector3>(1)[0], 1);
            at = next;
        }

        at = end;
        return colour;
    }

    /// <summary>Steps into a chunk and returns where it ends.</summary>
    private int Open(uint kind)
    {
        if ((uint)Number(Take(4)) != kind) throw new InvalidDataException($"A chunk of kind {kind:X} was expected.");
        var length = Count();
        // The length counts from behind itself: read up to 520, a length of 100 ends at 620.
        // Subtracting on the other side keeps a huge length from overflowing.
        return length <= file.Length - at ? at + length : throw new InvalidDataException("The file ends in the middle of a chunk.");
    }

    private int Count() => Number(Take(4)) is >= 0 and var number ? number : throw new InvalidDataException("A count is below zero.");

    /// <summary>
    /// The count before a text is in bytes, not characters.
    /// </summary>
    private string Text() => Encoding.UTF8.GetString(Take(Count()));

    private void Skip(int length) => Take(length);

    /// <summary>
    /// The product is a long, because a large count of 64-byte matrices would overflow an int.
    /// </summary>
    private T[] Array<T>(int count) where T : unmanaged => MemoryMarshal.Cast<byte, T>(Take((long)count * Marshal.SizeOf<T>())).ToArray();

    private ReadOnlySpan<byte> Take(long length)
    {
        // Tested before the cursor moves, so it never passes the end and the length fits an int.
        if (length > file.Length - at) throw new InvalidDataException("The file ends too early.");
        at += (int)length;
        return file.Span[(at - (int)length)..at];
    }

    private static int Number(ReadOnlySpan<byte> bytes) => BinaryPrimitives.ReadInt32LittleEndian(bytes);

    /// <summary>A node with its place below the one above it.</summary>
    public sealed record Node(string Name, Matrix4x4 Place, int[] Meshes, Node[] Children);

    /// <summary>Triangles of one material.</summary>
    public sealed record Piece(Vector3[] Positions, int[] Corners, Vector3[]? Normals, Vector3[]? Coordinates, Vector4[]? Colours, int Material);
}
