namespace Osmer.ContentServer;

/// <summary>Where the lists of records lie, and what holds for each of them.</summary>
/// <param name="Path">The server's folder.</param>
/// <param name="Damaged">Hears where a file lies of which some records can't be used; the others stay.</param>
/// <param name="MostBytes">A list grows no longer than this.</param>
internal sealed record RecordFolder(string Path, Action<string> Damaged, long MostBytes);
