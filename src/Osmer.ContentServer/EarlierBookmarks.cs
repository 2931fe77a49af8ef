using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Lists a member's bookmarks of the earlier product, from "earlier/bookmarks.json" of the server's folder and of the shipped one.</summary>
internal sealed class EarlierBookmarks(string folder, string? shipped) : IService
{
    public string Method => "GET";

    public string Route => "/v1/app/xml/bookmark/listByMb";

    public Task<IResult> Answer(HttpRequest request)
    {
        var all = new[] { folder, shipped }.OfType<string>().SelectMany(place => new DataFile(place, "earlier/bookmarks.json").Items());
        var own = new JArray(all.Where(bookmark => $"{bookmark["mb_id"]}" == request.Query["mb_id"]));
        return Task.FromResult(Results.Text(own.ToString(), "application/json", System.Text.Encoding.UTF8));
    }
}
