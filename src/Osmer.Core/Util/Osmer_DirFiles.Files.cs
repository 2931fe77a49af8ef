namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    private const string FileAddress = "file:///";

    /// <summary>The path up to and including its last separator; the whole text when it has none.</summary>
    [Offered]
    public static string get_dir_from_full_path(string path) => path[..(LastSeparator(path) is >= 0 and var last ? last + 1 : path.Length)];

    [Offered]
    public static string get_file_name_from_full_path(string path) => path[(LastSeparator(path) + 1)..];

    /// <summary>The name of the last folder, with or without a separator behind it.</summary>
    [Offered]
    public static string get_floderName_from_path(string path)
    {
        if (path.EndsWith('/')) path = path[..^1];
        return path[(path.LastIndexOf('/') + 1)..];
    }

    /// <summary>The text behind the last point; the whole name when it has none.</summary>
    [Offered]
    public static string get_name_suffix(string full_name) => full_name[(full_name.LastIndexOf('.') + 1)..];

    [Offered]
    public static string remove_name_suffix(string full_name) => full_name.LastIndexOf('.') is >= 0 and var point ? full_name[..point] : full_name;

    /// <summary>Where a downloaded file lies: flat in the data folder, the versions of one name side by side.</summary>
    public static string GetAbPathByDownLoadFileInfo(DownloadFileInfo fileInfo) =>
        $"{PublicData.instance!.filePath}V{fileInfo.versionNo}__{fileInfo.fileName.Replace('/', '_').Replace('\\', '_')}";

    /// <summary>Whether a path made from an outside name stays within the folder.</summary>
    public static bool IsInside(string folder, string path)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        return Path.GetFullPath(path).StartsWith(root, StringComparison.Ordinal);
    }

    /// <summary>Deletes a file if it is there and can be deleted.</summary>
    public static void DelFile(string file_path)
    {
        try { File.Delete(file_path); }
        catch (Exception error) when (IsFileTrouble(error)) { }
    }

    public static void CreateDir(string dir)
    {
        try { Directory.CreateDirectory(dir); }
        catch (Exception error) when (IsFileTrouble(error)) { osmer_log.osmer_write_log(error); }
    }

    /// <summary>Deletes a folder with all that is in it.</summary>
    public static void DeleteFolder(string filePath) => Directory.Delete(filePath, recursive: true);

    /// <summary>Empties a folder as far as possible; the folder stays.</summary>
    /// <param name="isMeant">Is asked with the path of each file and folder in it; without it all go.</param>
    public static void ClearFolder(string filePath, Func<string, bool>? isMeant = null)
    {
        try
        {
            foreach (var folder in Directory.GetDirectories(filePath).Where(isMeant ?? (_ => true))) Directory.Delete(folder, recursive: true);
            foreach (var file in Directory.GetFiles(filePath).Where(isMeant ?? (_ => true))) File.Delete(file);
        }
        catch (Exception error) when (IsFileTrouble(error)) { }
    }

    /// <summary>The names, without extension, of all files in the folder and below.</summary>
    [Offered]
    public static List<string> GetAllFileNameFromDir(string srcPath) =>
        [.. OrdinaryFile.AllIn(srcPath).Select(Path.GetFileNameWithoutExtension).OfType<string>()];

    /// <summary>The text of a packaged file, or nothing.</summary>
    public static string? GetJsonForStreamingAssets(string path) => ReadJsonFromPath(Packaged(path));

    /// <summary>The text of a file, or nothing.</summary>
    public static string? ReadJsonFromPath(string path) => Read(path, OrdinaryFile.ReadAllText, text => text);

    /// <summary>A packaged picture, or nothing.</summary>
    [Offered]
    public static Texture? GetTextForStreamingAssets(string path) => GetLocalImg(Packaged(path));

    /// <summary>The picture in a file, or nothing.</summary>
    public static Texture? GetLocalImg(string path) =>
        Read(path, file => new Texture(Picture.Decode(OrdinaryFile.ReadAllBytes(file))), texture => $"{texture.Width} x {texture.Height}");

    internal static bool IsFileTrouble(Exception error) =>
        error is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException or NotSupportedException;

    private static string Packaged(string path) => ViewerContext.Current.Files.Packaged + "/" + path;

    private static T? Read<T>(string path, Func<string, T> read, Func<T, string> describe) where T : class
    {
        try
        {
            var content = read(LocalPath(path));
            osmer_log.osmer_write_log($"File content :  {describe(content)}");
            return content;
        }
        catch (Exception error) when (IsFileTrouble(error))
        {
            osmer_log.error_log("error while reading files : " + path);
            return null;
        }
    }

    private static string LocalPath(string address) =>
        address.StartsWith(FileAddress, StringComparison.Ordinal) ? address[(FileAddress.Length - 1)..] : address;

    private static int LastSeparator(string path) => path.LastIndexOf('/') is >= 0 and var last ? last : path.LastIndexOf('\\');
}
