using System.Net.Sockets;

namespace Osmer.Core.Data;

/// <summary>Sends requests beside the frame. A failure is a reply too; nothing here throws.</summary>
public sealed class WebLink
{
    /// <summary>For requests that name no time of their own.</summary>
    public static readonly TimeSpan UsualTime = TimeSpan.FromSeconds(100);

    // Replies stay as they are sent, so that their announced sizes can be compared with the bytes that came.
    private readonly HttpClient client = new(new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public static WebLink Current => ViewerContext.Current.Shared<WebLink>();

    /// <summary>Stretches all time limits, for machines that have much else to do.</summary>
    public double Patience { get; set; } = 1;

    public Task<WebReply> Get(string url, TimeSpan? time = null) => Send(HttpMethod.Get, url, null, time);

    /// <summary>Sends a request whose address is complete and escaped; reads the whole reply.</summary>
    public Task<WebReply> Send(HttpMethod method, string url, HttpContent? body = null, TimeSpan? time = null, params (string Name, string Value)[] headers) =>
        Task.Run(async () =>
        {
            using var limit = new CancellationTokenSource((time ?? UsualTime) * Patience);
            try
            {
                using var request = new HttpRequestMessage(method, url) { Content = body };
                foreach (var (name, value) in headers)
                    request.Headers.TryAddWithoutValidation(name, string.Concat(value.Where(unit => !char.IsControl(unit))));
                using var answer = await client.SendAsync(request, limit.Token).ConfigureAwait(false);
                var bytes = await answer.Content.ReadAsByteArrayAsync(limit.Token).ConfigureAwait(false);
                return new WebReply((int)answer.StatusCode, bytes, ErrorOf(answer));
            }
            catch (Exception error) when (IsExpected(error))
            {
                return WebReply.Failure(Explain(error));
            }
        });

    /// <summary>Opens a reply whose body is read by the caller.</summary>
    internal Task<HttpResponseMessage> Open(string url, CancellationToken cancellation) =>
        client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, cancellation);

    internal static string ErrorOf(HttpResponseMessage answer) =>
        answer.IsSuccessStatusCode ? "" : $"{(int)answer.StatusCode} {answer.ReasonPhrase}";

    /// <summary>What a network, a server or an address can do wrong.</summary>
    internal static bool IsExpected(Exception error) =>
        error is HttpRequestException or IOException or SocketException or OperationCanceledException or UriFormatException
            or InvalidOperationException or UnauthorizedAccessException or NotSupportedException or ArgumentException;

    internal static string Explain(Exception error) =>
        error is OperationCanceledException ? "The server took too long to answer." : error.Message;
}
