using Microsoft.AspNetCore.Routing;

namespace Osmer.ContentServer;

/// <summary>One service of the server: it says to which paths it answers.</summary>
public interface IService
{
    /// <summary>Paths begin behind the base address and have single slashes.</summary>
    void Map(IEndpointRouteBuilder routes);
}
