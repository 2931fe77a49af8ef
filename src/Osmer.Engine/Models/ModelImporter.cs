using System.IO.Compression;

namespace Osmer.Engine;

/// <summary>Reads models that other programs wrote (FBX, OBJ, ...), also out of a zip archive, and brings them into our space.</summary>
public static class ModelImporter
{
    /// <summary>All parts hang side by side, however the file nests them: hiding a bone must not hide the limb below it.</summary>
    public static PartSet Read(string path)
    {
        var parts = new ImportedParts();
        if (path.EndsWith(".zip", StringComparison.OrdinalIgnoreCase)) ReadArchive(path, parts);
        else ReadModel(path, parts);
        return new PartSet(Path.GetFileNameWithoutExtension(path), parts.All);
    }

    private static void ReadArchive(string path, ImportedParts parts)
    {
        using var archive = new ZipArchive(OrdinaryFile.OpenRead(path));
        // Some packers put a hidden twin with its attributes beside each file.
        var entries = archive.Entries.Where(entry => IsFbx(entry.Name) && !entry.Name.StartsWith("._", StringComparison.Ordinal)).ToList();
        if (entries.Count == 0) throw new InvalidDataException($"{path} holds no FBX file.");
        ArchiveSize.Check(entries, path);
        var folder = Directory.CreateTempSubdirectory("osmer-models-");
        try
        {
            foreach (var entry in entries)
            {
                var file = Path.Combine(folder.FullName, Path.GetFileName(entry.Name));
                entry.ExtractToFile(file, overwrite: true);
                ReadModel(file, parts);
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static bool IsFbx(string fileName) => fileName.EndsWith(".fbx", StringComparison.OrdinalIgnoreCase);

    private static void ReadModel(string path, ImportedParts parts)
    {
        var model = ModelTool.Read(path);
        // Only some versions of the tool turn the root by the file's axes, so what they made of it is left aside.
        parts.Add(model, model.Root, IsFbx(path) ? FbxAxes.Read(OrdinaryFile.ReadAllBytes(path)) : model.Root.Place);
    }
}
