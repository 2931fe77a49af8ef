using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Settings in a file that only its owner can read, for the user's token is among them.</summary>
public sealed class FileSettingsStore : MemorySettingsStore
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly string path;
    private bool hasFailed;

    public FileSettingsStore(string path)
    {
        this.path = path;
        if (!File.Exists(path)) return;
        try
        {
            // Each start reads them first of all: a serializer would take longer to get ready than the file takes.
            using var settings = JsonDocument.Parse(File.ReadAllText(path));
            foreach (var setting in settings.RootElement.EnumerateObject()) Values[setting.Name] = setting.Value.GetString() ?? "";
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(exception, $"reading the settings in {path}");
        }
    }

    /// <summary>The settings can't be stored; raised for the first of several failures.</summary>
    public event Action<Exception>? Failed;

    /// <summary>What can't be stored is tried again with the next call.</summary>
    public override void Save()
    {
        if (!IsChanged) return;
        try
        {
            SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(Values, Format), ownerOnly: true);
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
        base.Save();
    }
}
