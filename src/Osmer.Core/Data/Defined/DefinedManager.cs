using System.IO.Compression;
using System.Text;

namespace Osmer.Core.Data;

/// <summary>Knows which definition tables and configuration files are read, and holds the files of the configuration package.</summary>
public static class DefinedManager
{
    private static State Current => ViewerContext.Current.Shared<State>();

    public static bool IsParsed(string name) => Current.Parsed.Contains(name);

    public static bool IsParsed(string name, string suffix) => IsParsed(name + suffix);

    public static void AddText(string name) => Current.Parsed.Add(name);

    /// <summary>Lets the table or file be read again at its next use.</summary>
    public static void RemoveText(string name) => Current.Parsed.Remove(name);

    public static void Reset() => Current.Parsed.Clear();

    /// <summary>The text of a configuration file, empty when the package lacks it.</summary>
    public static string GetText(string name, string suffix)
    {
        var file = (name + suffix).ToLowerInvariant();
        AddText(file);
#if DEBUG
        if (LooseText(file) is { } loose) return loose;
#endif
        return Current.Files.TryGetValue(file, out var bytes) ? Encoding.UTF8.GetString(bytes) : "";
    }

    /// <summary>Takes the files of a configuration package, two zips of which either may be missing; the stored copy's files win over the shipped one's.</summary>
    public static void SetBytes(byte[]? persistentBytes, byte[]? streamingBytes)
    {
        Reset();
        var files = Current.Files;
        files.Clear();
        foreach (var package in new[] { persistentBytes, streamingBytes })
            if (package is not null) AddFiles(files, package);
        if (files.Count == 0) throw new InvalidOperationException("配置表为空");
    }

#if DEBUG
    /// <summary>Tables under development lie beside the package and win over it, those of this operator first.</summary>
    private static string? LooseText(string file) =>
        new[] { $"{GameAssetPathUrl.ConfigPath}/{OperatePlatform.GetCurrent()}/{file}", $"{GameAssetPathUrl.ConfigPath}/{file}" }
            .FirstOrDefault(File.Exists) is { } path ? OrdinaryFile.ReadAllText(path) : null;
#endif

    private static void AddFiles(Dictionary<string, byte[]> files, byte[] package)
    {
        using var archive = new ZipArchive(new MemoryStream(package));
        foreach (var entry in archive.Entries.Where(entry => entry.Name.Length > 0 && !files.ContainsKey(entry.Name)))
        {
            using var content = entry.Open();
            var bytes = new MemoryStream();
            content.CopyTo(bytes);
            files[entry.Name] = bytes.ToArray();
        }
    }

    private sealed class State
    {
        public HashSet<string> Parsed { get; } = new(StringComparer.OrdinalIgnoreCase);

        public Dictionary<string, byte[]> Files { get; } = [];
    }
}
