/*
 * Stands in the chain of request handlers and spoils the replies to chosen paths. Set and Clear
 * change the shared table of path beginnings, and Answer looks there at each request: without a
 * match the request passes on unchanged. CutOff and Trickle need the whole reply first, so Hold
 * lets the later handlers write it into memory.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Osmer.ContentServer;

/// <summary>Lets the server fail on demand, so that one can see how the viewer bears it.</summary>
public sealed class Faults
{
    /// <summary>
    /// 40 pieces with a pause of 0.1 seconds before each make the four seconds.
    /// </summary>
    private const int Pieces = 40;

    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    /// <summary>
    /// Requests read this while Set or Clear may change it, hence the concurrent kind.
    /// </summary>
    private readonly ConcurrentDictionary<string, Fault> faults = new();

    /// <summary>All paths that begin so fail, until <see cref="Clear"/>.</summary>
    public void Set(string path, Fault fault) => faults[path] = fault;

    public void Clear() => faults.Clear();

    internal async Task Answer(HttpContext context, RequestDelegate next)
    {
        var path = context.Request.Path.Value ?? "";
        // The dictionary keeps no order, so when two beginnings fit one path, either may win.
        // TryGetValue covers an entry that is cleared between the search and the reading.
        Fault? fault = faults.Keys.FirstOrDefault(path.StartsWith) is { } start && faults.TryGetValue(start, out var found) ? found : null;
        switch (fault)
        {
            case null:
                await next(context);
                break;
            case Fault.Slow:
                await Task.Delay(Delay, context.RequestAborted);
                await next(context);
                break;
            case Fault.CutOff:
                await CutOff(context, next);
                break;
            case Fault.Silent:
                // The wait ends when the client gives up, which frees the request.
                await Task.Delay(Timeout.Infinite, context.RequestAborted);
                break;
            case Fault.Trickle:
                await Trickle(context, next);
                break;
            case Fault.Missing:
                context.Response.StatusCode = StatusCodes.Status404NotFound;
                break;
            case Fault.WrongType:
                context.Response.ContentType = "text/html";
                await context.Response.WriteAsync("<html><body>Service unavailable</body></html>");
                break;
        }
    }

    /// <summary>Sends the announced size and half of the reply.</summary>
    private static async Task CutOff(HttpContext context, RequestDelegate next)
    {
        var whole = await Hold(context, next);
        // Of 1001 bytes 500 go out, though 1001 were announced. The flush must come before Abort,
        // or the half might not be sent at all.
        await context.Response.Body.WriteAsync(whole.AsMemory(0, whole.Length / 2));
        await context.Response.Body.FlushAsync();
        context.Abort();
    }

    private static async Task Trickle(HttpContext context, RequestDelegate next)
    {
        var whole = await Hold(context, next);
        // 1000 bytes make 40 pieces of 25. Max keeps the size from becoming 0, which Chunk
        // refuses: 20 bytes go out one by one in two seconds. As the division rounds down, there
        // can be more than 40 pieces, such as 41 for 1010 bytes.
        foreach (var piece in whole.Chunk(Math.Max(1, whole.Length / Pieces)))
        {
            await Task.Delay(Pause, context.RequestAborted);
            await context.Response.Body.WriteAsync(piece);
            await context.Response.Body.FlushAsync();
        }
    }

    /// <summary>The reply that would have been sent; its size is announced.</summary>
    private static async Task<byte[]> Hold(HttpContext context, RequestDelegate next)
    {
        var body = context.Response.Body;
        using var whole = new MemoryStream();
        // While the later handlers write into memory, nothing reaches the client, so the length
        // can still be set afterwards. The real body must be back before the caller writes to it.
        context.Response.Body = whole;
        await next(context);
        context.Response.Body = body;
        context.Response.ContentLength = whole.Length;
        return whole.ToArray();
    }
}
