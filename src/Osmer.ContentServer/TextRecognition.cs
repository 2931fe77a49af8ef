using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Finds the view for a text that was read from a picture, from "recognition.json": a list of {"key", "result"}.</summary>
internal sealed class TextRecognition(string folder) : IService
{
    private readonly DataFile texts = new(folder, "recognition.json");

    public string Method => "GET";

    public string Route => "/v5/app/search/ocr";

    public Task<IResult> Answer(HttpRequest request)
    {
        string? key = request.Query["key"];
        return Task.FromResult(texts.Items().FirstOrDefault(text => (string?)text["key"] == key)?["result"] is { } result
            ? Reply.Success(new JObject { ["result"] = result })
            : Reply.Failure(1, "没有找到相关内容"));
    }
}
