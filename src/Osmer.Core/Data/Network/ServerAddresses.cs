namespace Osmer.Core.Data;

/// <summary>Where the servers of this installation are; addresses without a slash at the end.</summary>
public sealed record ServerAddresses
{
    /// <summary>No server: every request fails at once.</summary>
    public static readonly ServerAddresses None = At("http://127.0.0.1:9");

    public required string Anatomy { get; init; }
    public required string AnatomyTest { get; init; }
    public required string International { get; init; }
    public required string InternationalTest { get; init; }
    public required string Sport { get; init; }
    public required string Bookmarks { get; init; }

    /// <summary>The host of static files.</summary>
    public required string Resources { get; init; }

    /// <summary>Stands for the user of the bookmark calls until the host names one.</summary>
    public string DefaultUserToken { get; init; } = "";

    /// <summary>The address of the server that the program has brought along, a secret of this start; none when all are elsewhere.</summary>
    public string? Own { get; init; }

    /// <summary>The only way to that server.</summary>
    public System.Net.Http.HttpClient? OwnClient { get; init; }

    /// <summary>
    /// Reads or draws a file that the program itself has, by its path; none for any other. That is all that it has to do with the server of a school:
    /// no address leads from there to a service of the program.
    /// </summary>
    public Func<string, Task<byte[]?>>? FilesWithin { get; init; }

    /// <summary>Whether the program itself answers there. That may take long on a slow computer, but no network can fail.</summary>
    public bool IsOwn(string url) => Own is not null && (Complete(url) + '/').StartsWith(Own + '/', StringComparison.Ordinal);

    /// <summary>An address that begins with "/" lies on the host of static files, wherever that is today.</summary>
    public string Complete(string url) => url.StartsWith('/') ? Resources + url : url;

    /// <summary>Whether the server of a school answers there, which may lack files that the program has.</summary>
    public bool IsOfSchool(string url) => Own is null && (Complete(url) + '/').StartsWith(Resources + '/', StringComparison.Ordinal);

    /// <summary>What the program itself has in the place of a file on a school's server.</summary>
    public Task<byte[]?> FindWithin(string url) =>
        FilesWithin is { } find && IsOfSchool(url) ? find(Complete(url)[Resources.Length..].Split('?')[0]) : Task.FromResult<byte[]?>(null);

    /// <summary>By what a file is known from one start to the next. The same path on another server may be another file.</summary>
    public string KeyOf(string url) => IsOwn(url) ? Lasting(url) : Complete(url);

    /// <summary>An address as it stays at the next start, when the program's own server lies elsewhere.</summary>
    public string Lasting(string url) => IsOwn(url) ? Complete(url)[Own!.Length..] : url;

    /// <summary>
    /// An address out of a saved view, which anybody may have made: empty when it would have this program ask a stranger, or its own
    /// server to do something, such as to delete another view. The server of a school may name a host for its files.
    /// </summary>
    public string FromView(string url)
    {
        if (Own is null || (IsOwn(url) && !url.Contains('?')) || (!IsOwn(url) && (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.IsFile))) return url;
        EngineLog.Warn("A saved view names something that is no file of the program's own server. It isn't fetched.");
        return "";
    }

    /// <summary>One server that does it all.</summary>
    public static ServerAddresses At(string address) => new()
    {
        Anatomy = address,
        AnatomyTest = address,
        International = address,
        InternationalTest = address,
        Sport = address,
        Bookmarks = address,
        Resources = address,
    };

    /// <summary>The server that the program has brought along does it all.</summary>
    public static ServerAddresses Within(string address, System.Net.Http.HttpClient client) => At(address) with { Own = address, OwnClient = client };
}
