/*
 * Turns a method, a route and a delegate into a service that the server picks by both; for "/a/7"
 * the route "/a/" matches too, and the delegate gets the "7" through EndOf.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>One of several addresses that a class answers.</summary>
internal sealed record Service(string Method, string Route, Func<HttpRequest, Task<IResult>> Answers) : IService
{
    public static Service Get(string route, Func<HttpRequest, IResult> answer) => Bodiless("GET", route, answer);

    public static Service Bodiless(string method, string route, Func<HttpRequest, IResult> answer) => new(method, route, request => Task.FromResult(answer(request)));

    /// <summary>What follows a route that ends with a slash.</summary>
    public static string EndOf(HttpRequest request) => request.Path.Value!.Split('/')[^1];

    /// <summary>For requests whose body is a JSON object.</summary>
    public static Service Post(string route, Func<HttpRequest, JObject, IResult> answer) => new("POST", route, async request =>
    {
        // Text that looks like a date stays as it was sent, and deeper nesting than MostLevels
        // throws a JsonException.
        using var text = new JsonTextReader(new StreamReader(request.Body)) { DateParseHandling = DateParseHandling.None, MaxDepth = RecordList.MostLevels };
        // An empty body or an array fails here too, as does a JsonException out of the delegate;
        // other exceptions go on to the caller.
        try { return answer(request, await JObject.LoadAsync(text)); }
        catch (JsonException error) { return Reply.Failure(1, $"The body is no JSON object that can be kept: {error.Message}"); }
    });

    public Task<IResult> Answer(HttpRequest request) => Answers(request);
}
