namespace Osmer.Core.Data;

/// <summary>Knows another address for a file whose server can't be found.</summary>
public interface IDnsFallbackResolver
{
    string? Resolve(string uri);
}
