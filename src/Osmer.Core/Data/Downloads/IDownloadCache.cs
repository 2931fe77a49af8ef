namespace Osmer.Core.Data;

/// <summary>Remembers from one download to another where the file of an address lies, whole or in part.</summary>
public interface IDownloadCache
{
    void Add(string uri, string path);

    string? Get(string uri);

    void Invalidate(string uri);
}
