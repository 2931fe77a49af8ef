using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Settings in a file that only its owner can read, for the user's token is among them. Several windows may share it: each writes what it has changed itself.</summary>
public sealed class FileSettingsStore : MemorySettingsStore
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly string path;
    private bool hasFailed;

    public FileSettingsStore(string path)
    {
        this.path = path;
        try
        {
            foreach (var (key, value) in Read() ?? []) Values[key] = value;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(exception, $"reading the settings in {path}");
        }
    }

    /// <summary>The settings can't be stored; raised for the first of several failures.</summary>
    public event Action<Exception>? Failed;

    /// <summary>What can't be stored is tried again with the next call.</summary>
    public override void Save()
    {
        var done = Changes.ToArray();
        if (done is []) return;
        try
        {
            using var turn = FileTurn.Take(path);
            SafeFile.FreeName(path);
            var stored = Read() ?? new(Values);
            foreach (var (key, change) in done)
            {
                if (change(stored.GetValueOrDefault(key, "")) is { } value) stored[key] = value;
                else stored.Remove(key);
            }

            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(stored, Format), ownerOnly: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (hasFailed) return;
            hasFailed = true;
            EngineLog.Error($"The settings can't be stored in {path}: {exception.Message}");
            Failed?.Invoke(exception);
            return;
        }

        hasFailed = false;
        foreach (var change in done) Changes.TryRemove(change);
    }

    /// <summary>Nothing when the file is missing or damaged.</summary>
    private Dictionary<string, string>? Read()
    {
        if (!File.Exists(path)) return null;
        try
        {
            // Each start reads them first of all: a serializer would take longer to get ready than the file takes.
            using var settings = JsonDocument.Parse(OrdinaryFile.ReadAllText(path));
            var read = new Dictionary<string, string>();
            foreach (var setting in settings.RootElement.EnumerateObject()) read[setting.Name] = setting.Value.GetString() ?? "";
            return read;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            EngineLog.Error(exception, $"reading the settings in {path}");
            return null;
        }
    }
}
