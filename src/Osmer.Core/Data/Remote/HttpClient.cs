/*
 * Runs a web request as a taskling: SendAsync picks Get or Post by the request's method and gives
 * the enumerator to Tick. Both start the request through WebLink as soon as they are called, but
 * the handler runs only when the enumerator from Answer is stepped to its end.
 */
using System.Text;

namespace Osmer.Core.Data.Remote;

/// <summary>Sends the requests of repositories and hands the answers back on the main thread.</summary>
public sealed class HttpClient
{
    public static HttpClient Instance => ViewerContext.Current.Shared<HttpClient>();

    public void SendAsync(HttpRequest httpRequest, Action<HttpResponse> responseHandler) => Tick.StartTasklingInvoke(httpRequest.Method switch
    {
        HttpMethod.Get => Get(httpRequest.Url, httpRequest.Parameters, responseHandler),
        HttpMethod.Post => Post(httpRequest.Url, httpRequest.Parameters, responseHandler),
        _ => throw new ArgumentOutOfRangeException(nameof(httpRequest), httpRequest.Method, "A request either gets or posts."),
    });

    public IEnumerator<Step?> Get(string url, string parameters, Action<HttpResponse> onComplete) =>
        Answer(WebLink.Current.Get(url + parameters), onComplete);

    /// <summary>Posts the parameters as the one nameless part of a form.</summary>
    public IEnumerator<Step?> Post(string url, string parameters, Action<HttpResponse> onComplete) =>
        Answer(WebLink.Current.Send(System.Net.Http.HttpMethod.Post, url, new MultipartFormDataContent { new StringContent(parameters, Encoding.UTF8) }), onComplete);

    private static IEnumerator<Step?> Answer(Task<WebReply> request, Action<HttpResponse> onComplete)
    {
        // The task has to end before Result is read, or Result would block the thread that steps
        // this.
        yield return Step.Of(request);
        var reply = request.Result;
        // Success means that an answer came: a 404 gives true with its status and error text, a
        // time-out gives false with status 0.
        onComplete(new HttpResponse(reply.HasAnswer, reply.Error, reply.Status, reply.Text));
    }
}
