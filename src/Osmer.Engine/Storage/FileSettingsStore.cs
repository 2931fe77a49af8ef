using System.Collections.Concurrent;
using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Settings in a file that only its owner can read, for the user's token is among them.</summary>
public sealed class FileSettingsStore : MemorySettingsStore
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly string path;

    public FileSettingsStore(string path)
    {
        this.path = path;
        if (!File.Exists(path)) return;
        try
        {
            Values = JsonSerializer.Deserialize<ConcurrentDictionary<string, string>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(exception, $"reading the settings in {path}");
        }
    }

    public override void Save()
    {
        if (!IsChanged) return;
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(Values, Format), ownerOnly: true);
        base.Save();
    }
}
