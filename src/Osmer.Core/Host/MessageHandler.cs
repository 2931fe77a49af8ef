using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>One message that came from the host.</summary>
public sealed record MessageHandler(int id, string seq, string name, JToken? data)
{
    /// <summary>The mark of a reply.</summary>
    private const string End = "end";

    public bool IsReply => seq == End;

    /// <summary>Reads an envelope without its prefix; throws a <see cref="JsonException"/> that says what is wrong with it.</summary>
    public static MessageHandler Deserialize(string text)
    {
        var envelope = Json.Parse(text) as JObject ?? throw new JsonException("The message is no JSON object.");
        return new MessageHandler(ReadId(envelope), ReadText(envelope, "seq"), ReadText(envelope, "name"), envelope["data"]);
    }

    /// <summary>The data of a command: a text, numbers and flags as their text, empty for a JSON null.</summary>
    public string GetText() => data switch
    {
        null => throw new JsonException($"The command '{name}' has no data."),
        JContainer => throw new JsonException($"The data of the command '{name}' is no text."),
        { Type: JTokenType.Null } => "",
        _ => Json.TextOf(data),
    };

    /// <summary>The data as a value of this type; nothing for a JSON null.</summary>
    [Offered]
    public T? getData<T>() => data is null or { Type: JTokenType.Null } ? default : data is T token ? token : data.ToObject<T>();

    /// <summary>Replies to the host.</summary>
    [Offered]
    public void send(JToken? reply) => VexaMessageManager.SendMessageToRN(Envelope.Write(id, End, name, reply));

    private static int ReadId(JObject envelope) =>
        int.TryParse(ReadText(envelope, "id"), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id)
            ? id
            : throw new JsonException("The message's id is no number.");

    private static string ReadText(JObject envelope, string member) =>
        envelope[member] is JValue value ? Json.TextOf(value) : throw new JsonException($"The message has no {member}.");
}
