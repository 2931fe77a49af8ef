using Microsoft.AspNetCore.Http;

namespace Osmer.ContentServer;

/// <summary>One service of the server, which answers to one address.</summary>
internal interface IService
{
    /// <summary>"GET", "POST" or "PUT".</summary>
    string Method { get; }

    /// <summary>Begins behind the base address and has single slashes. One that ends with a slash takes a number behind it.</summary>
    string Route { get; }

    Task<IResult> Answer(HttpRequest request);
}
