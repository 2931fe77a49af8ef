namespace Osmer.Core.Data.Remote;

/// <summary>Turns records into texts and back. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public interface ISerializer
{
    string Serialize<T>(T obj, bool readableOutput = false);

    T? Deserialize<T>(string text);
}
