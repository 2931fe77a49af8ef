using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Finds the view for a text that was read from a picture, from "recognition.json": a list of {"key", "result"}.</summary>
internal sealed class TextRecognition(string folder) : IService
{
    private readonly DataFile texts = new(folder, "recognition.json");

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet("/v5/app/search/ocr", Find);

    private IResult Find(string? key) =>
        texts.Items().FirstOrDefault(text => (string?)text["key"] == key)?["result"] is { } result
            ? Reply.Success(new JObject { ["result"] = result })
            : Reply.Failure(1, "没有找到相关内容");
}
