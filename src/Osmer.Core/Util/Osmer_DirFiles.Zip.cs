using System.IO.Compression;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>In its one place: how many files the last unpacking has brought out so far.</summary>
    public static int[] zipProgress => ViewerContext.Current.Shared<ZipState>().Progress;

    /// <summary>Unpacks an archive into a folder beside the frame, then tells whether it worked.</summary>
    public static IEnumerator<Step?> unZipDir(string filepath, string outpath, Action<bool>? completedProc)
    {
        yield return null;
        EngineLog.Write("开始解压");
        var progress = zipProgress;
        var work = Task.Run(() => UnZip(filepath, outpath, progress));
        yield return Step.Of(work);
        if (work.Exception?.InnerException is { } error) EngineLog.Error(error, $"Unpacking {filepath}");
        EngineLog.Write($"Progress:{progress[0]}");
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

    /// <summary>Unpacks an archive, over an existing file of the target's name when that is wanted, and calls back with 1 at the end.</summary>
    [Offered]
    public static IEnumerator<Step?> UnZipAsync(string sourcePath, string targetPath, Action<float>? callProgress, bool overWrite)
    {
        if (overWrite) DelFile(targetPath);
        return unZipDir(sourcePath, targetPath, _ => callProgress?.Invoke(1));
    }

    [Offered]
    public static IEnumerator<Step?> UnZip(string sourcePath, string targetPath) => unZipDir(sourcePath, targetPath, null);

    /// <summary>An entry that would leave the folder spoils it all.</summary>
    private static void UnZip(string filepath, string outpath, int[] progress)
    {
        progress[0] = 0;
        using var archive = new ZipArchive(OrdinaryFile.OpenRead(filepath));
        ArchiveSize.Check(archive.Entries, filepath);
        // Some packers write the separators of Windows.
        var files = archive.Entries.Select(entry => (Entry: entry, Name: entry.FullName.Replace('\\', '/')))
            .Where(file => !file.Name.EndsWith('/')).ToList();
        if (files.Find(file => !IsInside(outpath, Path.Combine(outpath, file.Name))).Name is { } outside)
            throw new InvalidDataException($"The entry \"{outside}\" leads out of the folder.");

        foreach (var (entry, name) in files)
        {
            var target = Path.Combine(outpath, name);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // With the time of today: by it others see that a file has taken the place of one that they have read.
            using (var packed = entry.Open())
            using (var unpacked = File.Create(target)) packed.CopyTo(unpacked);
            progress[0]++;
        }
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

    private sealed class ZipState
    {
        public int[] Progress { get; } = new int[1];
    }
}
