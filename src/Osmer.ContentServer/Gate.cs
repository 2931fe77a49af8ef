using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;

namespace Osmer.ContentServer;

/// <summary>
/// Lets in whoever knows the secret with which the server's paths begin. Every account of this computer reaches the port, and so
/// does every web page in its browsers, under a name of its own or without waiting for the reply.
/// </summary>
/// <param name="secret">Empty for a server whose address is known beforehand.</param>
/// <param name="refused">Hears of the first refusal of each kind: nobody who knocks all day fills the log.</param>
internal sealed class Gate(string secret, Action<string> refused)
{
    private readonly string beginning = secret.Length == 0 ? "" : "/" + secret;
    private readonly ConcurrentDictionary<string, bool> told = new();

    public static string NewSecret() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    public Task Check(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        var path = request.Path.Value ?? "";
        if (request.Host.Host is not ("127.0.0.1" or "localhost")) return Refuse("came under another computer's name, as from a web page");
        if (request.Headers.ContainsKey("Origin")) return Refuse("came from a web page");
        if (!BeginsRight(path)) return Refuse("doesn't know the address of this start, as from another account");
        request.Path = path[beginning.Length..];
        return next(context);

        Task Refuse(string reason)
        {
            if (told.TryAdd(reason, true)) refused($"The content server has refused a request that {reason}. More of them are refused without a word.");
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }
    }

    /// <summary>Takes as long for every wrong secret, so that none can be found letter by letter.</summary>
    private bool BeginsRight(string path) => path.Length >= beginning.Length
        && CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(path.AsSpan(0, beginning.Length)), MemoryMarshal.AsBytes(beginning.AsSpan()));
}
