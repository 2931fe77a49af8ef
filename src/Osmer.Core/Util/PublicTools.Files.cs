using System.Text;

namespace Osmer.Core.Util;

public static partial class PublicTools
{
    public static string GetRootPath() => ViewerContext.Current.Files.Data + "/";

    /// <summary>Writes a record as XML.</summary>
    /// <exception cref="IOException">The file is there already.</exception>
    [Offered]
    public static void SaveObject<T>(string path, T record)
    {
        if (File.Exists(path)) throw new IOException($"'{path}' is there already.");
        SafeFile.Write(path, (byte[])[.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(XmlHelper.SerializerXmlElement(record, null, true, true))]);
    }

    /// <exception cref="InvalidDataException">The file holds no such record.</exception>
    public static T Deserialize<T>(string path) where T : class
    {
        osmer_log.osmer_write_log("XMLPATH--" + path);
        return XmlHelper.DeserializeXmlElement<T>(OrdinaryFile.ReadAllText(path)) ?? throw new InvalidDataException($"'{path}' holds no {typeof(T).Name}.");
    }

    /// <summary>A copy of all that the record's XML carries.</summary>
    [Offered]
    public static T DeepCopy<T>(T record) where T : class => XmlHelper.DeserializeXmlElement<T>(XmlHelper.SerializerXmlElement(record))!;

    /// <summary>The lines that are longer than one character; none when the file can't be read.</summary>
    public static List<string> LoadFileText(string path)
    {
        try { return [.. OrdinaryFile.ReadLines(path).Where(line => line.Length > 1)]; }
        catch (Exception error) when (Osmer_DirFiles.IsFileTrouble(error)) { return []; }
    }

    [Offered]
    public static MsgData getToOsmerAppMsg(string path)
    {
        string[] marks = ["code#", "Progress#", "msg#", "fileName#"], values = ["", "", "", ""];
        foreach (var line in LoadFileText(path))
            if (Array.FindIndex(marks, line.Contains) is >= 0 and var found) values[found] = line.Replace(marks[found], "");
        return new MsgData(values[0], values[1], values[2], values[3]);
    }

    /// <summary>Writes the texture as a PNG file into a folder of the data, and tells where.</summary>
    [Offered]
    public static string Texture2DToLocalImgReturnPath(Texture texture, string folder, string file)
    {
        var path = $"{GetRootPath()}/{folder}/{file}";
        if (!Osmer_DirFiles.IsInside(GetRootPath(), path)) throw new ArgumentException($"'{folder}/{file}' leads out of the data folder.");
        SafeFile.Write(path, Osmer_DirFiles.PixelsOf(texture).ToPng());
        return path;
    }

    [Offered]
    public static Texture GetTexture2DFromExtral(string path) => new(Picture.Decode(OrdinaryFile.ReadAllBytes(path)));

    /// <summary>Deletes the folders of a folder of the data; a lone one stays, and so do files.</summary>
    [Offered]
    public static void DelectAppDir(string folder)
    {
        if (!Osmer_DirFiles.IsInside(GetRootPath(), folder)) throw new ArgumentException($"'{folder}' lies outside of the data folder.");
        if (Directory.GetDirectories(folder) is { Length: > 1 } folders) Array.ForEach(folders, within => Directory.Delete(within, recursive: true));
    }

    /// <summary>Copies a folder with all below it, over what is there; the caller hears of each error.</summary>
    [Offered]
    public static void CopyDir(string source, string destination, bool deletesFirst)
    {
        // Whatever the copy lay in would be deleted with it, or would grow with each file. Windows knows a folder by its name in any case.
        var (from, to) = OperatingSystem.IsWindows() ? (source.ToUpperInvariant(), destination.ToUpperInvariant()) : (source, destination);
        if (Osmer_DirFiles.IsInside(to, from + "/x") || Osmer_DirFiles.IsInside(from, to))
            throw new ArgumentException($"'{source}' and '{destination}' lie in one another.");
        var (folders, files) = (Directory.GetDirectories(source, "*", SearchOption.AllDirectories), Directory.GetFiles(source, "*", SearchOption.AllDirectories));
        if (deletesFirst && Directory.Exists(destination)) Directory.Delete(destination, recursive: true);
        Directory.CreateDirectory(destination);
        foreach (var folder in folders) Directory.CreateDirectory(Copy(folder));
        foreach (var file in files) File.Copy(file, Copy(file), overwrite: true);

        string Copy(string path) => Path.Combine(destination, Path.GetRelativePath(source, path));
    }
}
