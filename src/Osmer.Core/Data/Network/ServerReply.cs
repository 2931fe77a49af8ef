using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Reads the object in which the servers answer: a code, a message and the data.</summary>
public static class ServerReply
{
    private const string DiskFull = "507";

    /// <summary>The server could store nothing, because its disk is full; ours runs on the same machine.</summary>
    public static bool IsDiskFull(string? text) => Json.ParseObject(text)?["code"]?.ToString() == DiskFull;

    /// <summary>The answer's object when it reports success: its "code" is the number 0, not the text.</summary>
    public static JObject? Successful(string? text) =>
        Json.ParseObject(text) is { } reply && reply["code"] is { Type: JTokenType.Integer } code && code.ToString() == "0" ? reply : null;
}
