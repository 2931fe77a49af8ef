/*
 * Offers the services that save, change, delete and list bookmarks, and two more that send a
 * bookmark's long texts. They all work on Records, which holds the stored bookmarks. The list
 * carries addresses in place of the long texts, and those addresses lead back to the last two
 * services.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Keeps the bookmarks of the viewer's panel in "bookmarks.json".</summary>
internal sealed class Bookmarks(RecordFolder folder)
{
    private const string Base = "/zorbel/app/bookmark/";
    private const string Unknown = "没有这个书签";

    /// <summary>Too long for the list, which names their addresses.</summary>
    private static readonly string[] Texts = ["icon", "mark"];

    public UserRecords Records { get; } = new(folder, "bookmarks.json", "id", "mb_id");

    public IEnumerable<IService> Services =>
    [
        Service.Post(Base + "save", Save),
        Service.Post(Base + "update", (request, bookmark) => Done(Records.Change(request, (string?)bookmark["id"], _ => bookmark))),
        Service.Get(Base + "delete", request => Done(Records.Change(request, request.Query["id"], _ => null))),
        Service.Get(Base + "list", request => Reply.Success(new JObject { ["result"] = new JObject { ["list"] = new JArray(Records.Of(request).Select(AsListed)) } })),
        .. Texts.Select(name => Service.Get(Base + name, request => RecordList.TextOf(Records.Find(request.Query["id"])?[name]) is { } text ? Results.Text(text) : Results.NotFound())),
    ];

    private static IResult Done(bool isKnown) => isKnown ? Reply.Success([]) : Reply.Failure(1, Unknown);

    private static JObject AsListed(JObject bookmark)
    {
        // For id 7 the icon becomes "/zorbel/app/bookmark/icon?id=7". It is set even where the
        // bookmark has no such text, and that address then answers 404.
        foreach (var name in Texts) bookmark[name] = $"{Base}{name}?id={bookmark["id"]}";
        return bookmark;
    }

    private IResult Save(HttpRequest request, JObject bookmark)
    {
        Records.Add(request, bookmark, UserRecords.NewNumber());
        return Reply.Success(new JObject { ["bookmark"] = bookmark });
    }
}
