using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Reads the object in which the servers answer: a code, a message and the data.</summary>
public static class ServerReply
{
    private const string DiskFull = "507", ListFull = "413";
    private const int ServerFullText = 3620, ListFullText = 3621;

    /// <summary>What the user is told when the server has no room for what he saves, on its disk or in its list; ours runs on his own device. Nothing for all other replies.</summary>
    public static int? NoRoomText(string? text) => Json.ParseObject(text)?["code"]?.ToString() switch
    {
        DiskFull => ViewerContext.Current.Servers.Own is null ? ServerFullText : MarkSaveDialogOffLine.NotKeptText,
        ListFull => ListFullText,
        _ => null,
    };

    /// <summary>The answer's object when it reports success: its "code" is the number 0, not the text.</summary>
    public static JObject? Successful(string? text) =>
        Json.ParseObject(text) is { } reply && reply["code"] is { Type: JTokenType.Integer } code && code.ToString() == "0" ? reply : null;
}
