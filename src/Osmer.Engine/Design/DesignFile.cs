using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Reads the design's file, which people write by hand.</summary>
public static class DesignFile
{
    /// <exception cref="DesignException">It can't be read; the message names file and line.</exception>
    public static JsonElement Read(string path)
    {
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllText(path));
            return document.RootElement.Clone();
        }
        catch (JsonException error)
        {
            throw new DesignException($"{path} has a mistake in line {error.LineNumber + 1} or just before it: {error.Message}");
        }
    }
}
