using System.IO.Compression;

namespace Osmer.Viewer.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>Unpacks an archive into a folder beside the frame, then tells whether it worked.</summary>
    public static IEnumerator<Step?> unZipDir(string filepath, string outpath, Action<bool>? completedProc)
    {
        yield return null;
        EngineLog.Write("开始解压");
        var work = Task.Run(() => UnZip(filepath, outpath));
        yield return Step.Of(work);
        if (work.Exception?.InnerException is { } error) EngineLog.Error(error, $"Unpacking {filepath}");
        EngineLog.Write($"Progress:{(work.IsCompletedSuccessfully ? work.Result : 0)}");
        yield return null;
        completedProc?.Invoke(work.IsCompletedSuccessfully);
    }

    /// <summary>Packs what is in a folder beside the frame, then tells whether it worked.</summary>
    public static IEnumerator<Step?> ZipFileAsync(string folderPath, string zipedFile, Action<bool>? callback)
    {
        yield return null;
        EngineLog.Write("开始压缩");
        var work = Task.Run(() => Zip(folderPath, zipedFile));
        yield return Step.Of(work);
        if (work.Exception?.InnerException is { } error) EngineLog.Error(error, $"Packing {folderPath}");
        callback?.Invoke(work.IsCompletedSuccessfully);
    }

    /// <summary>Returns how many files came out of the archive. One that would leave the folder spoils it all.</summary>
    private static int UnZip(string filepath, string outpath)
    {
        using var archive = ZipFile.OpenRead(filepath);
        // Some packers write the separators of Windows.
        var files = archive.Entries.Select(entry => (Entry: entry, Name: entry.FullName.Replace('\\', '/')))
            .Where(file => !file.Name.EndsWith('/')).ToList();
        if (files.Find(file => !IsInside(outpath, Path.Combine(outpath, file.Name))).Name is { } outside)
            throw new InvalidDataException($"The entry \"{outside}\" leads out of the folder.");

        foreach (var (entry, name) in files)
        {
            var target = Path.Combine(outpath, name);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            entry.ExtractToFile(target, overwrite: true);
        }
        return files.Count;
    }

    private static void Zip(string folderPath, string zipedFile)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(zipedFile))!);
        var temporary = $"{zipedFile}.{Guid.NewGuid():N}.tmp";
        try
        {
            ZipFile.CreateFromDirectory(folderPath, temporary, CompressionLevel.NoCompression, includeBaseDirectory: false);
            File.Move(temporary, zipedFile, overwrite: true);
        }
        finally
        {
            DelFile(temporary);
        }
    }
}
