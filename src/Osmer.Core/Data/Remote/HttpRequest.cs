namespace Osmer.Core.Data.Remote;

/// <summary>A question to a server.</summary>
public sealed record HttpRequest(string Url, HttpMethod Method = HttpMethod.Get, string Parameters = "");
