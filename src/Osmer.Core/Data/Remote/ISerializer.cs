namespace Osmer.Core.Data.Remote;

/// <summary>Turns records into texts and back.</summary>
public interface ISerializer
{
    string Serialize<T>(T obj, bool readableOutput = false);

    T? Deserialize<T>(string text);
}
