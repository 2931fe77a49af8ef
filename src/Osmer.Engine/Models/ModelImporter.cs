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

    /// <summary>All parts hang side by side, however the file nests them: hiding a bone must not hide the limb below it.</summary>
    public static PartSet Read(string path)
    {
        var parts = new ImportedParts();
        if (path.EndsWith(".zip", StringComparison.OrdinalIgnoreCase)) ReadArchive(path, parts);
        else Read(File.ReadAllBytes(path), Path.GetFileName(path), parts);
        return new PartSet(Path.GetFileNameWithoutExtension(path), parts.All);
    }

    private static void ReadArchive(string path, ImportedParts parts)
    {
        using var archive = ZipFile.OpenRead(path);
        // Some packers put a hidden twin with its attributes beside each file.
        var entries = archive.Entries.Where(entry => IsFbx(entry.Name) && !entry.Name.StartsWith("._", StringComparison.Ordinal)).ToList();
        if (entries.Count == 0) throw new InvalidDataException($"{path} holds no FBX file.");
        foreach (var entry in entries)
        {
            using var content = new MemoryStream();
            using (var stream = entry.Open()) stream.CopyTo(content);
            Read(content.ToArray(), entry.Name, parts);
        }
    }

    private static bool IsFbx(string fileName) => fileName.EndsWith(".fbx", StringComparison.OrdinalIgnoreCase);

    private static void Read(byte[] content, string fileName, ImportedParts parts)
    {
        if (!Library.Value) throw new InvalidOperationException("The model importer's library (libassimp) can't be loaded.");
        if (content.Length == 0) throw new InvalidDataException($"{fileName} is empty.");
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

        // Only some versions of the library turn the root by the file's axes, so what they made of it is left aside.
        parts.Add(scene, scene.RootNode, IsFbx(fileName) ? AxesOf(scene.Metadata) : Matrix4x4.Transpose(scene.RootNode.Transform));
    }

    /// <summary>Turns the axes that the file names into x to the side, y up and z to the front.</summary>
    private static Matrix4x4 AxesOf(Metadata settings)
    {
        var axes = new Matrix4x4 { M44 = 1 };
        string[] names = ["CoordAxis", "UpAxis", "FrontAxis"];
        for (var ours = 0; ours < names.Length; ours++)
            axes[Math.Clamp(Number(names[ours], ours), 0, 2), ours] = Number(names[ours] + "Sign", 1) < 0 ? -1 : 1;
        return axes.GetDeterminant() == 0 ? Matrix4x4.Identity : axes;

        int Number(string name, int usual) => settings.TryGetValue(name, out var entry) && entry.Data is int number ? number : usual;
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
}
