using System.Xml;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    [Offered]
    public static bool if_exit_directory(string dir) => Directory.Exists(dir);

    /// <summary>The name of the first folder in a folder, or nothing.</summary>
    [Offered]
    public static string GetFirstDirInDir(string searchDirPath) =>
        Directory.EnumerateDirectories(searchDirPath).Select(folder => Path.GetFileName(folder)).Order(StringComparer.Ordinal).FirstOrDefault("");

    /// <summary>The folder in which a file lies, its name in any case; empty when it isn't there.</summary>
    [Offered]
    public static string findFileInPath(string path, string fileName, bool isRecursion) =>
        Path.GetDirectoryName((isRecursion ? OrdinaryFile.AllIn(path) : Directory.EnumerateFiles(path))
            .FirstOrDefault(file => Path.GetFileName(file).Equals(fileName, StringComparison.OrdinalIgnoreCase))) ?? "";

    /// <summary>The files of a folder that has no folders in it; none when it has.</summary>
    [Offered]
    public static List<string> GetAllDirInfoFromPath(string path) =>
        Directory.EnumerateDirectories(path).Any() ? [] : [.. Directory.EnumerateFiles(path).Select(Path.GetFullPath)];

    /// <summary>Deletes the files of a folder, and its folders except those that are named.</summary>
    [Offered]
    public static void DelectDirFiles(string srcPath, IReadOnlyCollection<string> filterDirNames)
    {
        foreach (var file in Directory.GetFiles(srcPath)) File.Delete(file);
        foreach (var folder in Directory.GetDirectories(srcPath).Where(folder => !filterDirNames.Contains(Path.GetFileName(folder))))
        {
            osmer_log.osmer_write_log(Path.GetFileName(folder));
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Deletes the folders of a folder; its own files stay.</summary>
    [Offered]
    public static void DelectDir(string srcPath)
    {
        foreach (var folder in Directory.GetDirectories(srcPath)) Directory.Delete(folder, recursive: true);
    }

    /// <summary>Deletes the files of a folder whose names go on like this behind their first point; what can't be deleted stays.</summary>
    [Offered]
    public static void ClearFileWithSuffix(string filePath, params IReadOnlyList<string> suffixes)
    {
        try
        {
            foreach (var file in Directory.GetFiles(filePath))
            {
                if (Path.GetFileName(file).Split('.', 3) is [_, var suffix, ..] && suffixes.Any(wanted => wanted.Trim() == suffix)) File.Delete(file);
            }
        }
        catch (Exception error) when (IsFileTrouble(error)) { }
    }

    /// <summary>Moves the files of a folder; the target is the beginning of their new paths.</summary>
    [Offered]
    public static void MoveDir(string srcPath, string targetPath)
    {
        foreach (var file in Directory.GetFiles(srcPath)) File.Move(file, targetPath + Path.GetFileName(file));
    }

    /// <summary>Copies the files of a folder over those of another one, as far as possible.</summary>
    [Offered]
    public static void Osmer_DirCopy(string scr_path, string des_path)
    {
        try
        {
            Directory.CreateDirectory(des_path);
            foreach (var file in Directory.GetFiles(scr_path)) File.Copy(file, Path.Combine(des_path, Path.GetFileName(file)), overwrite: true);
        }
        catch (Exception error) when (IsFileTrouble(error)) { }
    }

    /// <summary>Reads an XML file, or nothing when it isn't there.</summary>
    [Offered]
    public static XmlDocument? loadXml(string path, string fileName)
    {
        var file = path + fileName.Replace(".xml.xml", ".xml");
        if (File.Exists(file)) return XmlUtil.CreateXmlDocument(OrdinaryFile.ReadAllText(file));
        osmer_log.osmer_write_log("loadXml 文件不存在:" + fileName);
        return null;
    }

    /// <summary>The lines of a text file without their commas, or nothing when it can't be read.</summary>
    [Offered]
    public static List<string>? ReadFileWithLine(string txt_file_path)
    {
        try
        {
            return [.. OrdinaryFile.ReadLines(txt_file_path).Select(line => line.Replace(",", "").Trim())];
        }
        catch (Exception error) when (IsFileTrouble(error))
        {
            osmer_log.osmer_write_log(error);
            return null;
        }
    }

    /// <summary>Where the archive of a cut model lies; the time of its last change stands for its version.</summary>
    [Offered]
    public static string GetAbPathByDownLoadFileInfoForCutModel(DownloadFileInfo fileInfo)
    {
        var version = string.Concat(fileInfo.updateTime.Where(unit => unit is not ('-' or ':' or ' ')));
        return FolderOf(fileInfo) + $"V{version}__{fileInfo.fileName}";
    }

    /// <summary>Deletes the other versions of a downloaded file.</summary>
    [Offered]
    public static void deleteyDownloadPreVersion(DownloadFileInfo theDownloadItem)
    {
        try
        {
            foreach (var file in Directory.GetFiles(FolderOf(theDownloadItem)))
            {
                var name = Path.GetFileName(file);
                if (name.Contains(theDownloadItem.fileName) && !name.Contains($"V{theDownloadItem.versionNo}__")) File.Delete(file);
            }
        }
        catch (Exception error) when (IsFileTrouble(error))
        {
            osmer_log.osmer_write_log("deleteyDownloadPreVersion catch error");
        }
    }

    private static string FolderOf(DownloadFileInfo file)
    {
        var folder = PublicData.instance!.filePath;
        return IsInside(folder, folder + file.destPath + "x")
            ? folder + file.destPath
            : throw new InvalidDataException($"\"{file.destPath}\" leads out of the data folder.");
    }
}
