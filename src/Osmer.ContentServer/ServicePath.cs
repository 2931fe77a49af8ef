using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>Finds the path of a service in an address as the viewer puts it together.</summary>
internal static partial class ServicePath
{
    /// <summary>Leaves out the base path of the product and doubled slashes.</summary>
    public static string Of(string? path) => BasePath().Replace(Slashes().Replace("/" + path, "/"), "/");

    [GeneratedRegex("/{2,}")]
    private static partial Regex Slashes();

    [GeneratedRegex("^/(api/)?osmer-(jiepao|sport)-(prod|test)/")]
    private static partial Regex BasePath();
}
