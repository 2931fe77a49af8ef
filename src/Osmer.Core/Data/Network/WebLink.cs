using System.Net.Sockets;

namespace Osmer.Core.Data;

/// <summary>Sends requests beside the frame. A failure is a reply too; nothing here throws.</summary>
public sealed class WebLink
{
    /// <summary>For requests that name no time of their own.</summary>
    public static readonly TimeSpan UsualTime = TimeSpan.FromSeconds(100);

    /// <summary>A longer reply would fill the memory; large files go through <see cref="FileTransfer"/>.</summary>
    private const int MostBytes = 256 << 20;

    // Replies stay as they are sent, so that their announced sizes can be compared with the bytes that came.
    private readonly HttpClient client = new(new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new ProxyToOthers(),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public static WebLink Current => ViewerContext.Current.Shared<WebLink>();

    /// <summary>Stretches all time limits.</summary>
    public double Patience { get; set; } = 1;

    public Task<WebReply> Get(string url, TimeSpan? time = null) => Send(HttpMethod.Get, url, null, time);

    /// <summary>How long somebody waits for an answer that may take so long: for the program's own server until it comes.</summary>
    public TimeSpan TimeFor(string url, TimeSpan time) => ViewerContext.Current.Servers.IsOwn(url) ? Timeout.InfiniteTimeSpan : time * Patience;

    /// <summary>Sends a request whose address is escaped, and complete or begins with "/"; reads the whole reply. The time begins anew with each piece that comes.</summary>
    public Task<WebReply> Send(HttpMethod method, string url, HttpContent? body = null, TimeSpan? time = null, params (string Name, string Value)[] headers) =>
        Send(method, url, body, time, CancellationToken.None, headers);

    /// <summary>The same for a request that may be given up.</summary>
    public Task<WebReply> Send(HttpMethod method, string url, HttpContent? body, TimeSpan? time, CancellationToken cancel, params (string Name, string Value)[] headers)
    {
        var (silence, carrier) = (TimeFor(url, time ?? UsualTime), ClientFor(url));
        return Task.Run(async () =>
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancel);
            limit.CancelAfter(silence);
            try
            {
                using var request = new HttpRequestMessage(method, Complete(url)) { Content = body };
                foreach (var (name, value) in headers)
                    request.Headers.TryAddWithoutValidation(name, string.Concat(value.Where(unit => !char.IsControl(unit))));
                using var answer = await carrier.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token).ConfigureAwait(false);
                using var bytes = new MemoryStream();
                // What the server announces needn't be true, and may be missing.
                CheckLength(answer.Content.Headers.ContentLength ?? 0);
                await Receive(answer.Content, bytes, limit, silence, _ => CheckLength(bytes.Length)).ConfigureAwait(false);
                return new WebReply((int)answer.StatusCode, bytes.ToArray(), ErrorOf(answer));
            }
            catch (Exception error) when (IsExpected(error))
            {
                return Failure(error, cancel);
            }
        }, CancellationToken.None);
    }

    /// <summary>Copies a reply's body as long as it flows; a pause of <paramref name="silence"/> ends it.</summary>
    internal static async Task Receive(HttpContent content, Stream target, CancellationTokenSource limit, TimeSpan silence, Action<int>? received = null)
    {
        using var source = await content.ReadAsStreamAsync(limit.Token).ConfigureAwait(false);
        var buffer = new byte[64 * 1024];
        while (true)
        {
            limit.CancelAfter(silence);
            var count = await source.ReadAsync(buffer, limit.Token).ConfigureAwait(false);
            if (count == 0) return;
            await target.WriteAsync(buffer.AsMemory(0, count), limit.Token).ConfigureAwait(false);
            received?.Invoke(count);
        }
    }

    /// <summary>Opens a reply whose body is read by the caller.</summary>
    internal Task<HttpResponseMessage> Open(string url, CancellationToken cancellation, Action<HttpRequestMessage>? prepare = null)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, Complete(url));
        prepare?.Invoke(request);
        return ClientFor(url).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation);
    }

    internal static string ErrorOf(HttpResponseMessage answer) =>
        answer.IsSuccessStatusCode ? "" : $"{(int)answer.StatusCode} {answer.ReasonPhrase}";

    /// <summary>What a network, a server or an address can do wrong.</summary>
    internal static bool IsExpected(Exception error) =>
        error is HttpRequestException or IOException or SocketException or OperationCanceledException or UriFormatException
            or InvalidOperationException or UnauthorizedAccessException or NotSupportedException or ArgumentException;

    internal static WebReply Failure(Exception error, CancellationToken cancel) =>
        cancel.IsCancellationRequested ? WebReply.Failure("The download was cancelled.")
        : error is OperationCanceledException ? WebReply.Failure("The server took too long to answer.") with { IsTimeOut = true }
        : WebReply.Failure(error.Message) with
        {
            IsDeviceFull = SafeFile.IsDeviceFull(error),
            IsUnreachable = error is HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError },
        };

    private static void CheckLength(long length)
    {
        if (length > MostBytes) throw new IOException($"The reply is larger than {MostBytes >> 20} MB.");
    }

    private HttpClient ClientFor(string url) => ViewerContext.Current.Servers is { OwnClient: { } own } servers && servers.IsOwn(url) ? own : client;

    private static string Complete(string url) => ViewerContext.Current.Servers.Complete(url);
}
