namespace Osmer.Core.Data;

/// <summary>A server's answer with a list of rows. Nothing in this program reads one; it is there for later modules and hosts.</summary>
public sealed record Response<T>
{
    public string msg { get; init; } = "";

    public int code { get; init; }

    public List<T> List { get; init; } = [];

    public string maxVersion { get; init; } = "";
}
