/*
 * Builds a PartSet from a glTF file: meshes, a tree of parts from the nodes of one scene, and
 * bones and tracks from GlbMotion. Read first makes the meshes and skins in parallel, then walks
 * the nodes on one thread and picks from those arrays by number. Positions, normals, poses and the
 * order of triangle corners are all changed to suit the negated x, so none of them can be changed
 * alone. The set of placed nodes is never cleared, so a reader serves one Read.
 */
using System.Numerics;
using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Makes parts of a glTF file's nodes, and turns them from the file's right-handed space into ours by negating x.</summary>
internal sealed class GlbReader(GlbFile file, CancellationToken cancel)
{
    /// <summary>
    /// By image number, so that materials with the same image share one texture. Filled only during
    /// the walk over the nodes, on one thread.
    /// </summary>
    private readonly Dictionary<int, Texture> textures = [];
    private readonly GlbMotion motion = new(file);
    /// <summary>
    /// Numbers of the nodes met so far, bones included.
    /// </summary>
    private readonly HashSet<int> placed = [];
    private Mesh?[] meshes = [];
    private Skin?[] skins = [];
    /// <summary>
    /// How many node lists are open right now, not the greatest depth met.
    /// </summary>
    private int deepest;

    public PartSet Read(string name)
    {
        // ReadNode looks up meshes and skins by number, so they have to be there before the nodes
        // are read.
        ReadMeshes();
        var scene = file.Item("scenes", GlbFile.FindInt(file.Root, "scene") ?? 0);
        return new PartSet(name, ReadNodes(scene, "nodes")) { Bones = motion.Bones, Tracks = motion.ReadTracks() };
    }

    /// <summary>
    /// A turn keeps x and w and negates y and z: a quarter turn about y, (0, 0.71, 0, 0.71),
    /// becomes (0, -0.71, 0, 0.71). Sizes don't change. GlbMotion reads its resting bones through
    /// this too.
    /// </summary>
    public static LocalPose ReadPose(JsonElement node)
    {
        var (scale, rotation, position) = ReadFilePose(node);
        return new LocalPose(position with { X = -position.X }, new Quaternion(rotation.X, -rotation.Y, -rotation.Z, rotation.W), scale);
    }

    private void ReadMeshes()
    {
        meshes = new Mesh?[GlbFile.Find(file.Root, "meshes")?.GetArrayLength() ?? 0];
        skins = new Skin?[meshes.Length];
        // Each turn writes only its own two slots and leaves the textures alone, so the threads
        // don't meet in these fields. An exception from a turn reaches the caller inside an
        // AggregateException.
        Parallel.For(0, meshes.Length, new ParallelOptions { CancellationToken = cancel }, i =>
        {
            meshes[i] = ReadMesh(file.Item("meshes", i));
            // The skin is made from the finished mesh, so the mesh comes first.
            skins[i] = motion.ReadSkin(file.Item("meshes", i), meshes[i]!);
        });
    }

    /// <summary>The pieces of a mesh, which differ in material, become one surface.</summary>
    private Mesh ReadMesh(JsonElement element)
    {
        var name = GlbFile.FindText(element, "name");
        var pieces = element.GetProperty("primitives").EnumerateArray().Select(ReadPiece).ToArray();
        if (pieces.Length == 1) return Join(name, pieces[0]);
        var firstVertex = 0;
        var indices = new List<int>();
        foreach (var piece in pieces)
        {
            // Each piece counts its vertices from 0: after a first piece with 4 points, index 2 of
            // the next becomes 6.
            indices.AddRange(piece.Indices.Select(index => index + firstVertex));
            firstVertex += piece.Positions.Length;
        }

        // Each array needs one entry for each position. Normals or coordinates that one piece
        // lacks are given up for the whole mesh, while missing colours are filled with white.
        return Join(name, new Piece(
            [.. pieces.SelectMany(piece => piece.Positions)], [.. indices],
            pieces.All(piece => piece.Normals is not null) ? [.. pieces.SelectMany(piece => piece.Normals!)] : null,
            pieces.All(piece => piece.Coordinates is not null) ? [.. pieces.SelectMany(piece => piece.Coordinates!)] : null,
            [.. pieces.SelectMany(piece => piece.Colours ?? [.. Enumerable.Repeat(uint.MaxValue, piece.Positions.Length)])]));

        static Mesh Join(string name, Piece piece) => new(piece.Positions, piece.Indices, piece.Normals, piece.Coordinates, piece.Colours, name);
    }

    private Piece ReadPiece(JsonElement element)
    {
        // A missing mode means 4, triangles, in the glTF standard.
        if ((GlbFile.FindInt(element, "mode") ?? 4) != 4) throw new InvalidDataException("Only triangles are read.");
        var attributes = element.GetProperty("attributes");
        var positions = Mirror(file.Vectors3(attributes.GetProperty("POSITION").GetInt32()));
        var normals = GlbFile.FindInt(attributes, "NORMAL") is { } normal ? Mirror(file.Vectors3(normal)) : null;
        var coordinates = GlbFile.FindInt(attributes, "TEXCOORD_0") is { } place ? file.Vectors2(place) : null;
        // The file counts texture coordinates from the top, we from the bottom.
        for (var i = 0; i < coordinates?.Length; i++) coordinates[i].Y = 1f - coordinates[i].Y;
        // Without indices, each three vertices in a row make a triangle.
        var indices = GlbFile.FindInt(element, "indices") is { } index ? file.Indices(index) : [.. Enumerable.Range(0, positions.Length)];
        // Mirroring reverses the way round of a triangle, so its last two corners change places:
        // (0, 1, 2) becomes (0, 2, 1), and the front stays the front.
        for (var i = 0; i + 2 < indices.Length; i += 3) (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        var colours = GlbFile.FindInt(attributes, "COLOR_0") is { } colour ? file.Colours(colour) : null;
        return new Piece(positions, indices, normals, coordinates, Tint(colours, element, positions.Length));
    }

    /// <summary>Lays the material's own colour into the vertices.</summary>
    private uint[]? Tint(uint[]? colours, JsonElement piece, int count)
    {
        // Without a factor the colours stay as they are, even null. With one, a piece without
        // colours starts from white.
        if (Material(piece) is not { } material || Finish(material) is not { } finish || GlbFile.Find(finish, "baseColorFactor") is not { } factor) return colours;
        colours ??= [.. Enumerable.Repeat(uint.MaxValue, count)];
        var light = factor.EnumerateArray().Select(value => value.GetSingle()).ToArray();
        for (var i = 0; i < colours.Length; i++)
        {
            // The highest byte stays, so the factor's fourth number has no effect. Each of the
            // other three is scaled by its own number: a byte of 200 with 0.25 becomes 50.
            var tinted = colours[i] & 0xFF000000;
            for (var c = 0; c < 3; c++) tinted |= (uint)MathF.Round(((colours[i] >> (8 * c)) & 255) * light[c]) << (8 * c);
            colours[i] = tinted;
        }

        return colours;
    }

    /// <summary>
    /// Changes the given array itself and returns it.
    /// </summary>
    private static Vector3[] Mirror(Vector3[] vectors)
    {
        for (var i = 0; i < vectors.Length; i++) vectors[i].X = -vectors[i].X;
        return vectors;
    }

    /// <summary>Bones are no parts: what hangs on them takes their place.</summary>
    private PartNode[] ReadNodes(JsonElement element, string list, int carrier = -1)
    {
        if (GlbFile.Find(element, list) is not { } items) return [];
        // Bones count too, since their children come through here. The array below is filled at
        // once, so the whole recursion ends before the count goes down again.
        if (++deepest > 100) throw new InvalidDataException("The parts hang too deep below each other.");
        PartNode[] nodes = [.. items.EnumerateArray().Select(item => item.GetInt32()).SelectMany(node =>
        {
            // Listed twice at each level, a few nodes would unfold into millions.
            if (!placed.Add(node)) throw new InvalidDataException($"Part number {node} hangs in two places.");
            // A bone gives way to the parts below it, which get its number as carrier. If a hat
            // hangs on bone 5 and that on bone 4, the hat stands in the list where 4 was, with
            // carrier 5. Plain parts below the hat get -1, because they hang on the hat.
            return motion.BoneOf(node) is >= 0 and var bone
                ? ReadNodes(file.Item("nodes", node), "children", bone)
                : [ReadNode(file.Item("nodes", node), carrier)];
        })];
        deepest--;
        return nodes;
    }

    private PartNode ReadNode(JsonElement node, int carrier)
    {
        var (position, rotation, scale) = ReadPose(node);
        var extras = GlbFile.Find(node, "extras");
        var mesh = GlbFile.FindInt(node, "mesh");
        // The mesh is one surface, so the material of its first piece decides finish and texture.
        // The base colours of the other pieces live on in the vertices, through Tint.
        var material = mesh is { } index ? Material(file.Item("meshes", index).GetProperty("primitives")[0]) : null;
        // Nodes with the same mesh number share one Mesh, and a skin is given only where the node
        // itself names one.
        return new PartNode
        {
            Name = GlbFile.FindText(node, "name"),
            Position = position,
            Rotation = rotation,
            Scale = scale,
            Mesh = mesh is { } number ? meshes[number] : null,
            Skin = mesh is { } bent && GlbFile.Find(node, "skin") is not null ? skins[bent] : null,
            Carrier = carrier,
            Surface = ReadSurface(material),
            Texture = ReadTexture(material),
            Tag = extras is { } tagged ? GlbFile.FindText(tagged, "tag") : "",
            HasCollider = !IsOff(extras, "collider"),
            HasDrawing = !IsOff(extras, "drawing"),
            Children = ReadNodes(node, "children"),
        };
    }

    private static (Vector3 Scale, Quaternion Rotation, Vector3 Position) ReadFilePose(JsonElement node)
    {
        // A matrix wins over separate size, turn and place. Its columns go in as rows, which puts
        // the shift, m[12] to m[14], where Matrix4x4 keeps it.
        if (GlbFile.Find(node, "matrix") is { } matrix)
        {
            var m = Numbers(matrix, 16);
            var whole = new Matrix4x4(m[0], m[1], m[2], m[3], m[4], m[5], m[6], m[7], m[8], m[9], m[10], m[11], m[12], m[13], m[14], m[15]);
            if (!Matrix4x4.Decompose(whole, out var s, out var r, out var t)) throw new InvalidDataException("A part's matrix is no place, turn and size.");
            return (s, r, t);
        }

        // What the node leaves out is neutral: size 1, no turn, no shift.
        var scale = GlbFile.Find(node, "scale") is { } size ? Numbers(size, 3) : [1f, 1f, 1f];
        var turn = GlbFile.Find(node, "rotation") is { } rotation ? Numbers(rotation, 4) : [0f, 0f, 0f, 1f];
        var place = GlbFile.Find(node, "translation") is { } translation ? Numbers(translation, 3) : [0f, 0f, 0f];
        return (new Vector3(scale), new Quaternion(turn[0], turn[1], turn[2], turn[3]), new Vector3(place));
    }

    /// <summary>
    /// A list of any other length throws, so callers can index up to the count without a test.
    /// </summary>
    private static float[] Numbers(JsonElement list, int count)
    {
        float[] numbers = [.. list.EnumerateArray().Select(number => number.GetSingle())];
        return numbers.Length == count ? numbers : throw new InvalidDataException($"{count} numbers were expected, not {numbers.Length}.");
    }

    /// <summary>
    /// Only a plain false switches something off; missing extras, a missing name, 0 or a text leave
    /// it on.
    /// </summary>
    private static bool IsOff(JsonElement? extras, string name) =>
        extras is { } element && GlbFile.Find(element, name) is { ValueKind: JsonValueKind.False };

    private static JsonElement? Finish(JsonElement material) => GlbFile.Find(material, "pbrMetallicRoughness");

    private JsonElement? Material(JsonElement piece) =>
        GlbFile.FindInt(piece, "material") is { } index ? file.Item("materials", index) : null;

    private static Surface ReadSurface(JsonElement? material)
    {
        if (material is not { } element) return Surface.Plain;
        var roughness = Finish(element) is { } finish && GlbFile.Find(finish, "roughnessFactor") is { } rough ? rough.GetSingle() : 1f;
        var twoSided = GlbFile.Find(element, "doubleSided") is { ValueKind: JsonValueKind.True };
        var fibrous = Extra("fibrous") is { ValueKind: JsonValueKind.True };
        var slender = Extra("slender") is { ValueKind: JsonValueKind.True };
        // Names have to match in upper and lower case too. Without a match, or without the extra,
        // Array.Find gives the enum's zero value.
        var relief = Array.Find(Enum.GetValues<Relief>(), known => known.ToString() == Extra("relief")?.ToString());
        return new Surface(roughness, TwoSided: twoSided, Fibrous: fibrous, Relief: relief, Slender: slender);

        JsonElement? Extra(string name) => GlbFile.Find(element, "extras") is { } extras ? GlbFile.Find(extras, name) : null;
    }

    private Texture? ReadTexture(JsonElement? material)
    {
        // The way to the picture goes from the material to a texture, from there to an image and
        // then to its bytes in a buffer view.
        if (material is not { } element || Finish(element) is not { } finish || GlbFile.Find(finish, "baseColorTexture") is not { } reference) return null;
        var image = file.Item("textures", reference.GetProperty("index").GetInt32()).GetProperty("source").GetInt32();
        if (textures.TryGetValue(image, out var known)) return known;
        if (GlbFile.FindInt(file.Item("images", image), "bufferView") is not { } view) throw new InvalidDataException("Images have to be inside the file.");
        var hasHoles = GlbFile.FindText(element, "alphaMode") is "BLEND" or "MASK";
        return textures[image] = new Texture(Picture.Decode(file.View(view).Span)) { HasHoles = hasHoles };
    }

    /// <summary>
    /// Already in our space. Null marks an attribute that the piece lacks.
    /// </summary>
    private sealed record Piece(Vector3[] Positions, int[] Indices, Vector3[]? Normals, Vector2[]? Coordinates, uint[]? Colours);
}
