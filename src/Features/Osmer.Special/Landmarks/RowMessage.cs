using Newtonsoft.Json.Linq;

namespace Osmer.Special;

/// <summary>Tells the host the row of an area that was tapped.</summary>
internal static class RowMessage
{
    public static JObject Of(object row) => new() { ["AcuMessage"] = Osmer_DirFiles.ToSixteen(Json.Write(row)) };

    public static void Send(string name, object row)
    {
        var data = Of(row);
        VexaMessageManager.Instance?.SendMessageToRN(name, data, Json.Write(data));
    }
}
