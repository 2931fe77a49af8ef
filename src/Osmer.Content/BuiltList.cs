using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Lists that one step of the build leaves to others, as JSON.</summary>
internal static class BuiltList
{
    /// <summary>Nothing when the file is missing or damaged: what is not there is made anew.</summary>
    public static T? Read<T>(string path, JsonSerializerOptions options) where T : class
    {
        try { return File.Exists(path) ? JsonSerializer.Deserialize<T>(OrdinaryFile.ReadAllText(path), options) : null; }
        catch (Exception error) when (error is JsonException or IOException) { return null; }
    }
}
