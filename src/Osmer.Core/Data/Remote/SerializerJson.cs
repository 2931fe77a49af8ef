/*
 * Passes both directions on to Json, reading with ReadExact, and holds no state, so one Instance
 * can be shared.
 */
namespace Osmer.Core.Data.Remote;

/// <summary>Writes records as JSON.</summary>
public sealed class SerializerJson : ISerializer
{
    public static readonly SerializerJson Instance = new();

    public string Serialize<T>(T obj, bool readableOutput = false) => Json.Write(obj, readableOutput);

    public T? Deserialize<T>(string text) => Json.ReadExact<T>(text);
}
