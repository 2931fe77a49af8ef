using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Finds the view of a printed card, from "cards.json": a list of relations {"nounNo", "relationNo"} and of view rows {"nounNo", "nounName", ...}.</summary>
internal sealed class CardViews(string folder) : IService
{
    private readonly DataFile cards = new(folder, "cards.json");

    public string Method => "GET";

    public string Route => "/v5/app/ydjpnoun/info";

    public Task<IResult> Answer(HttpRequest request)
    {
        string? number = request.Query["nounNo"];
        return Task.FromResult(cards.Items().LastOrDefault(card => (string?)card["nounNo"] == number) switch
        {
            null => Reply.Failure(1, "没有找到相关内容"),
            var relation when relation.ContainsKey("relationNo") => Reply.Success(new JObject { ["nounRelations"] = new JArray(relation) }),
            var view => Reply.Success(new JObject { ["vevaNoun"] = view, ["nounRelations"] = new JArray() }),
        });
    }
}
