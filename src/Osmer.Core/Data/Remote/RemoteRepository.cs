/*
 * Turns a URL, and a record if there is one, into an HttpRequest, and the text that comes back
 * into a TResult for the caller's handler. All requests go through Send, which hands them to the
 * shared HttpClient. The Get methods read the answer with Json, so a serializer given to the
 * constructor matters only for Post.
 */
using System.Text;

namespace Osmer.Core.Data.Remote;

/// <summary>Asks a server for records; a request that fails calls nothing.</summary>
public sealed class RemoteRepository<T>(ISerializer? serializer = null)
{
    public ISerializer Serializer { get; } = serializer ?? SerializerJson.Instance;

    [Offered]
    public void Get<TResult>(string url, Action<TResult?> onSuccess) => Send(new HttpRequest(url), data =>
    {
        var result = Json.Read<TResult>(data);
        osmer_log.osmer_write_log($"json str :{result}");
        onSuccess(result);
    });

    /// <summary>The properties of the record are the query.</summary>
    [Offered]
    public void Get<TResult>(string url, T instance, Action<TResult?> onSuccess)
    {
        // A record with A = 1 and B = 2 gives "?A=1&B=2"; the last "&" is trimmed.
        var parameters = HttpUtility.BuildParameters(instance, new StringBuilder("?"));
        // The query may carry a token, so the address passes through HideToken before it is
        // logged.
        osmer_log.osmer_write_log(HttpHelper.HideToken(url + parameters));
        Send(new HttpRequest(url, HttpMethod.Get, parameters), data => onSuccess(Json.Read<TResult>(data)));
    }

    [Offered]
    public void Post<TResult>(string url, T instance, Action<TResult?> onSuccess) =>
        Send(new HttpRequest(url, HttpMethod.Post, HttpUtility.BuildParameters(instance, new StringBuilder())),
            data => onSuccess(Serializer.Deserialize<TResult>(data)));

    /// <summary>Tells in the log that it can be reached.</summary>
    [Offered]
    public void Test() => osmer_log.osmer_write_log("Hello...");

    private static void Send(HttpRequest request, Action<string> read) => HttpClient.Instance.SendAsync(request, response =>
    {
        if (response.IsSuccess) read(response.Data);
    });
}
