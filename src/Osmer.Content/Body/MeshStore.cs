using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Keeps built meshes in a folder, each under a key that changes with what it was made from.</summary>
public sealed class MeshStore(string folder)
{
    private const string Extension = ".mesh";

    private readonly ConcurrentDictionary<string, bool> used = [];

    public bool Has(string key) => File.Exists(PathOf(key));

    /// <summary>What is kept under the key; made now, where nothing is.</summary>
    public List<Mesh> Take(string key, Func<List<Mesh>> make)
    {
        used[key] = true;
        if (Find(key) is { } kept) return kept;
        var made = make();
        Keep(key, made);
        return made;
    }

    /// <summary>Drops what nobody has taken from this store since it was opened: no part is made from it any more.</summary>
    public void DropUnused()
    {
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*" + Extension) : [])
        {
            if (!used.ContainsKey(Path.GetFileNameWithoutExtension(path))) File.Delete(path);
        }
    }

    /// <summary>The kept meshes of a part, or null when there are none or the file is damaged.</summary>
    public List<Mesh>? Find(string key)
    {
        var path = PathOf(key);
        if (!File.Exists(path)) return null;
        try
        {
            using var reader = new BinaryReader(OrdinaryFile.OpenRead(path));
            var meshes = new List<Mesh>();
            for (var count = reader.ReadInt32(); count > 0; count--)
            {
                meshes.Add(new Mesh
                {
                    Fibrous = reader.ReadBoolean(),
                    Positions = Read<Vector3>(reader),
                    Normals = Read<Vector3>(reader),
                    Colours = Read<Vector3>(reader),
                    Openness = Read<float>(reader),
                    Textures = Read<Vector2>(reader),
                    Triangles = Read<int>(reader),
                });
            }
            return meshes;
        }
        catch (IOException)
        {
            return null;
        }
    }

    private void Keep(string key, IReadOnlyList<Mesh> meshes) => SafeFile.Write(PathOf(key), writer =>
    {
        writer.Write(meshes.Count);
        foreach (var mesh in meshes)
        {
            writer.Write(mesh.Fibrous);
            Write(writer, mesh.Positions);
            Write(writer, mesh.Normals);
            Write(writer, mesh.Colours);
            Write(writer, mesh.Openness);
            Write(writer, mesh.Textures);
            Write(writer, mesh.Triangles);
        }
    });

    private string PathOf(string key) => Path.Combine(folder, key + Extension);

    private static void Write<T>(BinaryWriter writer, T[] values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes<T>(values));
    }

    private static T[] Read<T>(BinaryReader reader) where T : unmanaged
    {
        var length = reader.ReadInt32();
        if (length < 0 || length > reader.BaseStream.Length) throw new EndOfStreamException();
        var values = new T[length];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
