/*
 * Builds the whole file as a tree of FbxNode records and then writes it between a signature and a
 * footer. Head makes the header, settings and definitions; after that each part gets a geometry, a
 * model that carries its place, and connections, while one material serves them all. X is negated
 * in positions, normals and places alike, and the triangles are turned round to match, so these
 * must be changed together.
 */
using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Writes meshes with the colours of their vertices as binary FBX 7.4: in metres, y up, x to the body's left.</summary>
public static class FbxWriter
{
    private const int Version = 7400;
    /// <summary>
    /// Connections name objects by these numbers, which must be unique in the file. Part 3 gets
    /// geometry 1000003 and model 2000003, so the ranges stay apart up to a million parts.
    /// </summary>
    private const long MaterialId = 1000, FirstGeometryId = 1_000_000, FirstModelId = 2_000_000;

    // Readers check these against the creation time.
    private static readonly byte[] FileId = Convert.FromHexString("28b32aebb624ccc2bfc8b02aa92bfcf1");
    private static readonly byte[] FootId = Convert.FromHexString("fabcab09d0c8d466b176fb831cf7267e");
    private static readonly byte[] FootEnd = Convert.FromHexString("f85a8c6adef5d97eece90ce3758f290b");

    public static void Write(string path, IReadOnlyList<Part> parts)
    {
        var root = Head(parts.Count);
        var (objects, connections) = (root.Add("Objects"), root.Add("Connections"));
        // In binary FBX the characters 0 and 1 part an object's name from its class. Add returns
        // the new Properties70, so the last With fills that and not the material.
        objects.Add("Material", MaterialId, "Tissue\0\u0001Material", "").With("Version", 102).With("ShadingModel", "phong")
            .Add("Properties70").With("P", "DiffuseColor", "Color", "", "A", 1.0, 1.0, 1.0);
        foreach (var (i, (name, mesh, place)) in parts.Index())
        {
            AddGeometry(objects.Add("Geometry", FirstGeometryId + i, name + "\0\u0001Geometry", "Mesh"), mesh);
            objects.Add("Model", FirstModelId + i, name + "\0\u0001Model", "Mesh").With("Version", 232).Add("Properties70")
                .With("P", "Lcl Translation", "Lcl Translation", "", "A", (double)-place.X, (double)place.Y, (double)place.Z)
                .With("P", "DefaultAttributeIndex", "int", "Integer", "", 0);
            // The child comes first: model under the root, whose number is 0, then geometry and
            // material under the model. The numbers must be longs to match the objects' own.
            connections.With("C", "OO", FirstModelId + i, 0L).With("C", "OO", FirstGeometryId + i, FirstModelId + i).With("C", "OO", MaterialId, FirstModelId + i);
        }

        root.Add("Takes").Add("Current", "");
        // The file is opened only when the tree is complete, so a mesh that throws before this
        // leaves an existing file untouched.
        using var writer = new BinaryWriter(File.Create(path));
        Write(writer, root);
    }

    private static FbxNode Head(int parts)
    {
        var root = new FbxNode("");
        root.Add("FBXHeaderExtension").With("FBXHeaderVersion", 1003).With("FBXVersion", Version).With("Creator", "Osmer");
        root.With("FileId", FileId).With("CreationTime", "1970-01-01 10:00:00:000").With("Creator", "Osmer");
        var settings = root.Add("GlobalSettings").With("Version", 1000).Add("Properties70");
        // The index is the axis itself: 0 makes x the side axis, 1 makes y point up and 2 makes z
        // the front.
        foreach (var (axis, name) in new[] { "CoordAxis", "UpAxis", "FrontAxis" }.Index())
            settings.With("P", name, "int", "Integer", "", axis).With("P", name + "Sign", "int", "Integer", "", 1);
        // Without it readers take metres for centimetres.
        settings.With("P", "UnitScaleFactor", "double", "Number", "", 100.0).With("P", "OriginalUnitScaleFactor", "double", "Number", "", 100.0);
        root.Add("Documents").With("Count", 1).Add("Document", 10L, "", "Scene").Add("RootNode", 0L);
        // The total must equal the sum of the counts below: 3 parts give 1 + 3 + 3 + 1 = 8.
        var definitions = root.With("References").Add("Definitions").With("Version", 100).With("Count", 2 + 2 * parts);
        foreach (var (type, count) in new[] { ("GlobalSettings", 1), ("Geometry", parts), ("Model", parts), ("Material", 1) })
            definitions.Add("ObjectType", type).Add("Count", count);
        return root;
    }

    /// <summary>
    /// The indices must come in whole threes, as a shorter last group would throw. Every layer list
    /// here follows the turned corners, not the mesh's own order.
    /// </summary>
    private static void AddGeometry(FbxNode geometry, Mesh mesh)
    {
        // Mirrored, a triangle runs the other way round.
        int[] corners = [.. mesh.Indices.Chunk(3).SelectMany(triangle => new[] { triangle[0], triangle[2], triangle[1] })];
        // The complement of an index marks the last corner of a polygon: the triangle 4, 5, 6 is
        // turned to 4, 6, 5 and written as 4, 6, -6.
        geometry.With("Properties70").With("GeometryVersion", 124).With("Vertices", Mirrored(mesh.Positions))
            .With("PolygonVertexIndex", corners.Select((corner, i) => i % 3 == 2 ? ~corner : corner).ToArray());
        var layer = new FbxNode("Layer", 0).With("Version", 100);
        // Normals are written out once per corner, without an index: two triangles give 6 normals,
        // so 18 numbers, even if they share vertices.
        Element("LayerElementNormal", "ByPolygonVertex", "Direct").Add("Normals", Mirrored(corners.Select(corner => mesh.Normals[corner])));
        // The single 0 gives all triangles the first material connected to the model.
        Element("LayerElementMaterial", "AllSame", "IndexToDirect").Add("Materials", new int[1]);
        if (mesh.Colours is { } colours)
            Element("LayerElementColor", "ByPolygonVertex", "IndexToDirect").With("Colors", colours.SelectMany(Channels).ToArray()).With("ColorIndex", corners);
        if (mesh.TextureCoordinates is { } coordinates)
        {
            Element("LayerElementUV", "ByPolygonVertex", "IndexToDirect")
                .With("UV", coordinates.SelectMany(point => new double[] { point.X, point.Y }).ToArray())
                .With("UVIndex", corners);
        }

        // Added last, so that the layer follows the elements it refers to; Element has filled it
        // meanwhile.
        geometry.Children.Add(layer);

        // Enters the element in the layer and returns its own record for the data. Both use index
        // 0, which links them.
        FbxNode Element(string type, string mapping, string reference)
        {
            layer.Add("LayerElement").With("Type", type).With("TypedIndex", 0);
            return geometry.Add(type, 0).With("Version", 101).With("Name", "").With("MappingInformationType", mapping).With("ReferenceInformationType", reference);
        }
    }

    private static double[] Mirrored(IEnumerable<Vector3> points) => [.. points.SelectMany(point => new double[] { -point.X, point.Y, point.Z })];

    /// <summary>
    /// The channels come in memory order, on little-endian machines the lowest byte first:
    /// 0xFF000080 gives about 0.5, 0, 0, 1.
    /// </summary>
    private static IEnumerable<double> Channels(uint colour) => BitConverter.GetBytes(colour).Select(channel => channel / 255.0);

    private static void Write(BinaryWriter writer, FbxNode root)
    {
        // The u8 literal goes out as 23 bare bytes; a plain string would get a length in front.
        writer.Write("Kaydara FBX Binary  \0\u001a\0"u8);
        writer.Write(Version);
        // The root only holds the top records together and isn't written itself, so their list is
        // ended by hand below.
        foreach (var node in root.Children) node.Write(writer);
        writer.Write(new byte[FbxNode.EndLength]);
        writer.Write(FootId);
        writer.Write(0);
        // Fills up to a multiple of 16, with at least one byte: position 1000 gets 8 zeros, and
        // 1008 would get a full 16.
        writer.Write(new byte[16 - writer.BaseStream.Position % 16]);
        writer.Write(Version);
        writer.Write(new byte[120]);
        writer.Write(FootEnd);
    }

    /// <summary>A mesh with its name and place, in our own space.</summary>
    public sealed record Part(string Name, Mesh Mesh, Vector3 Position);
}
