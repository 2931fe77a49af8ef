using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using Osmer.Core.Util;

namespace Osmer.ContentServer;

/// <summary>
/// Finds the view for a text that was read from a picture: the one that "recognition.json" has for it, a list of {"key", "result"},
/// or else the first that is called so in either language.
/// </summary>
internal sealed class TextRecognition(string folder, string? shipped) : IService
{
    private readonly DataFile texts = new(folder, "recognition.json");

    public string Method => "GET";

    public string Route => "/v5/app/search/ocr";

    public Task<IResult> Answer(HttpRequest request)
    {
        var key = $"{request.Query["key"]}";
        return Task.FromResult((texts.Items().FirstOrDefault(text => (string?)text["key"] == key)?["result"] ?? ViewCalled(key)) is { } result
            ? Reply.Success(new JObject { ["result"] = result })
            : Reply.Failure(1, "没有找到相关内容"));
    }

    /// <summary>Capitals, blanks and signs don't count: a page may break a name anywhere, and a heading is often in capitals.</summary>
    private static string LettersOf(string name) => new SpokenName(TypedLetters.Of(name)).Letters;

    private JObject? ViewCalled(string name)
    {
        var letters = LettersOf(name);
        if (letters.Length == 0) return null;
        var views = new[] { "ch", "en" }.Select(language => new ContentDatabase(shipped ?? folder, language)).Where(database => database.Exists).SelectMany(database => database.Read("veva_noun"));
        return views.FirstOrDefault(view => $"{view["is_delete"]}" == "n" && LettersOf($"{view["nounName"]}") == letters) is { } found
            ? new JObject { ["nounNo"] = found["nounNo"], ["nounName"] = found["nounName"], ["sceneType"] = found["sceneType"] }
            : null;
    }
}
