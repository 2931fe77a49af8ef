using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Reads the object in which the servers answer: a code, a message and the data.</summary>
public static class ServerReply
{
    private const string DiskFull = "507";
    private const int ServerFullText = 3620;

    /// <summary>What the user is told when the server could store nothing, because its disk is full; ours runs on his own device. Nothing for all other replies.</summary>
    public static int? NoRoomText(string? text) =>
        Json.ParseObject(text)?["code"]?.ToString() != DiskFull ? null
        : ViewerContext.Current.Servers.Own is null ? ServerFullText
        : MarkSaveDialogOffLine.NotKeptText;

    /// <summary>The answer's object when it reports success: its "code" is the number 0, not the text.</summary>
    public static JObject? Successful(string? text) =>
        Json.ParseObject(text) is { } reply && reply["code"] is { Type: JTokenType.Integer } code && code.ToString() == "0" ? reply : null;
}
