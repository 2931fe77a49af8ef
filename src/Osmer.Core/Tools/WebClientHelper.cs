using System.Text;

namespace Osmer.Core.Tools;

/// <summary>Posts JSON without the user's token.</summary>
public static class WebClientHelper
{
    /// <summary>The task fails with an <see cref="HttpRequestException"/> unless the server answers well.</summary>
    [Offered]
    public static Task<string> Post(string url, string jsonData) =>
        Send(url, jsonData).OnMainThread(reply => reply.IsSuccess ? reply.Text : throw new HttpRequestException(reply.Error));

    /// <param name="onError">Gets nothing when only the body of the answer is missing.</param>
    [Offered]
    public static void PostAsync(string url, string jsonData, Action<string>? onComplete, Action<Exception?>? onError) =>
        Tick.StartTasklingInvoke(Tell(Send(url, jsonData), onComplete, onError));

    private static Task<WebReply> Send(string url, string json) => WebLink.Current.Send(HttpMethod.Post, url, new StringContent(json, Encoding.UTF8, "application/json"));

    private static IEnumerator<Step?> Tell(Task<WebReply> request, Action<string>? onComplete, Action<Exception?>? onError)
    {
        yield return Step.Of(request);
        var reply = request.Result;
        if (reply is { IsSuccess: true, Body.Length: > 0 }) onComplete?.Invoke(reply.Text);
        else onError?.Invoke(reply.IsSuccess ? null : new HttpRequestException(reply.Error));
    }
}
