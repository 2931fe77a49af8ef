using System.IO.Compression;
using System.Numerics;
using Assimp;
using Assimp.Unmanaged;

namespace Osmer.Engine;

/// <summary>Reads models that other programs wrote (FBX, OBJ, ...), also out of a zip archive, and brings them into our space.</summary>
public static class ModelImporter
{
    private const PostProcessSteps Steps = PostProcessSteps.Triangulate | PostProcessSteps.JoinIdenticalVertices
        | PostProcessSteps.GenerateSmoothNormals | PostProcessSteps.GlobalScale | PostProcessSteps.SortByPrimitiveType;

    private static readonly Lazy<bool> Library = new(LoadLibrary);

    public static PartSet Read(string path)
    {
        if (!path.EndsWith(".zip", StringComparison.OrdinalIgnoreCase)) return Read(File.ReadAllBytes(path), Path.GetFileName(path));
        using var archive = ZipFile.OpenRead(path);
        var entry = archive.Entries.FirstOrDefault(entry => entry.Name.EndsWith(".fbx", StringComparison.OrdinalIgnoreCase))
            ?? throw new InvalidDataException($"{path} holds no FBX file.");
        using var content = new MemoryStream();
        using (var stream = entry.Open()) stream.CopyTo(content);
        return Read(content.ToArray(), entry.Name);
    }

    private static PartSet Read(byte[] content, string fileName)
    {
        if (!Library.Value) throw new InvalidOperationException("The model importer's library (libassimp) can't be loaded.");
        using var context = new AssimpContext();
        using var stream = new MemoryStream(content);
        Assimp.Scene scene;
        try
        {
            scene = context.ImportFileFromStream(stream, Steps, Path.GetExtension(fileName).TrimStart('.'));
        }
        catch (AssimpException exception)
        {
            throw new InvalidDataException($"{fileName} can't be read as a model: {exception.Message}", exception);
        }

        var meshes = scene.Meshes.Select(mesh => ReadMesh(mesh, scene.Materials)).ToArray();
        // The root is the file itself, unless the only part hangs there.
        var root = ReadNode(scene.RootNode, meshes);
        return new PartSet(Path.GetFileNameWithoutExtension(fileName), root.Mesh is null ? root.Children : [root]);
    }

    /// <summary>The library that comes with the package first, then the system's.</summary>
    private static bool LoadLibrary()
    {
        foreach (var name in new[] { null, "libassimp.so.5", "libassimp.so.6", "libassimp.so" })
        {
            try
            {
                if (name is null ? AssimpLibrary.Instance.LoadLibrary() : AssimpLibrary.Instance.LoadLibrary(name)) return true;
            }
            catch (Exception exception) when (exception is AssimpException or DllNotFoundException or BadImageFormatException)
            {
                // The next one may fit this system.
            }
        }

        return false;
    }

    /// <summary>Files turn x to the body's left, our world to its right: x is negated and the triangles are wound the other way.</summary>
    private static Mesh ReadMesh(Assimp.Mesh mesh, List<Material> materials)
    {
        var indices = mesh.GetIndices().ToArray();
        for (var i = 0; i + 2 < indices.Length; i += 3) (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        var coordinates = mesh.TextureCoordinateChannelCount > 0
            ? mesh.TextureCoordinateChannels[0].Select(place => new Vector2(place.X, place.Y)).ToArray()
            : null;
        var diffuse = mesh.MaterialIndex < materials.Count ? materials[mesh.MaterialIndex].ColorDiffuse : Vector4.One;
        var colours = Enumerable.Repeat(Pack(diffuse), mesh.VertexCount).ToArray();
        return new Mesh([.. mesh.Vertices.Select(Mirror)], indices, mesh.HasNormals ? [.. mesh.Normals.Select(Mirror)] : null, coordinates, colours, mesh.Name);
    }

    private static Vector3 Mirror(Vector3 vector) => vector with { X = -vector.X };

    private static uint Pack(Vector4 colour)
    {
        return Channel(colour.X) | (Channel(colour.Y) << 8) | (Channel(colour.Z) << 16) | 0xFF000000;

        static uint Channel(float value) => (uint)MathF.Round(Math.Clamp(value, 0f, 1f) * 255f);
    }

    private static PartNode ReadNode(Node node, Mesh[] meshes)
    {
        if (!Matrix4x4.Decompose(Matrix4x4.Transpose(node.Transform), out var scale, out var rotation, out var position))
            (scale, rotation, position) = (Vector3.One, System.Numerics.Quaternion.Identity, Vector3.Zero);
        // A node with several materials has a mesh for each: the others hang below it.
        var others = node.MeshIndices.Skip(1).Select(index => new PartNode { Name = $"{node.Name}_{index}", Mesh = meshes[index] });
        return new PartNode
        {
            Name = node.Name,
            Position = Mirror(position),
            Rotation = new System.Numerics.Quaternion(rotation.X, -rotation.Y, -rotation.Z, rotation.W),
            Scale = scale,
            Mesh = node.MeshIndices.Count > 0 ? meshes[node.MeshIndices[0]] : null,
            Children = [.. others, .. node.Children.Select(child => ReadNode(child, meshes))],
        };
    }
}
