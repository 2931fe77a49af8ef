using System.Net.Http.Headers;

namespace Osmer.Core.Data;

/// <summary>What has come of a file so far; one transfer after the other goes on with it.</summary>
public sealed class PartialFile(string path)
{
    private EntityTagHeaderValue? version;

    public string Path { get; } = path;

    /// <summary>Nothing is added to what a link leads to.</summary>
    public long Length => new FileInfo(Path) is { Exists: true, LinkTarget: null } file ? file.Length : 0;

    /// <summary>What the server calls the file, without any folder.</summary>
    public string? ServerName { get; private set; }

    /// <summary>Asks for the rest; of a file that has changed meanwhile the server sends all.</summary>
    internal void AskForRest(HttpRequestMessage request)
    {
        if (Length == 0) return;
        request.Headers.Range = new RangeHeaderValue(Length, null);
        if (version is not null) request.Headers.IfRange = new RangeConditionHeaderValue(version);
    }

    internal void Note(HttpResponseMessage answer)
    {
        version = answer.Headers.ETag;
        var named = answer.Content.Headers.ContentDisposition?.FileName?.Trim('"') ?? answer.RequestMessage?.RequestUri?.LocalPath ?? "";
        ServerName = System.IO.Path.GetFileName(named.Replace('\\', '/')) is { Length: > 0 } name and not ("." or "..") ? name : null;
    }
}
