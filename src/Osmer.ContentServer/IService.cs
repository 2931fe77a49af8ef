using Microsoft.AspNetCore.Http;

namespace Osmer.ContentServer;

/// <summary>One service of the server, which answers to one address.</summary>
internal interface IService
{
    /// <summary>"GET" or "POST".</summary>
    string Method { get; }

    /// <summary>Begins behind the base address and has single slashes.</summary>
    string Route { get; }

    Task<IResult> Answer(HttpRequest request);
}
