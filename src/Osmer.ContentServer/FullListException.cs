namespace Osmer.ContentServer;

/// <summary>A list would be too long to be read again with what it was to take in. It stays as it was.</summary>
internal sealed class FullListException(string path) : IOException($"'{path}' can't take in any more.");
